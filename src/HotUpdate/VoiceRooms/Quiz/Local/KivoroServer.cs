using System;
using System.Collections.Generic;

namespace VoiceRooms;

/// <summary>
/// A room on this computer: it knows who is there and ready, carries what they say, and lets one round follow the other while all are ready.
/// Whose game it is hears <see cref="OnServerGetMsg"/>.
/// </summary>
public class KivoroServer
{
    public enum KivoroServerCommonState { Prepare, Playing, End }

    readonly List<KivoroClient> clients = [];
    bool allPlayersReady, _roundTimerStarted;
    float _roundTime;

    public int minPlayers = 1, maxPlayers = 4;

    /// <summary>In seconds.</summary>
    public float defaultRoundDuration = 60;

    /// <summary>From the clients, as JSON.</summary>
    public Action<string> OnServerGetMsg = static _ => { };

    public IReadOnlyList<KivoroClient> KivoroClients => clients;
    public KivoroServerCommonState _serverState { get; private set; }

    /// <summary>From 0.</summary>
    public int _rountCount { get; private set; }

    /// <summary>Once they are, the game begins.</summary>
    public bool AllPlayersReady
    {
        get => allPlayersReady;
        set
        {
            if (value == allPlayersReady)
                return;
            allPlayersReady = value;
            if (value)
                OnRoomServerPlayersReady();
            else
                OnRoomServerPlayersNotReady();
        }
    }

    /// <summary>Null when all places are taken, or the room has closed.</summary>
    public KivoroClient Join(string uid)
    {
        if (clients.Count >= maxPlayers || _serverState == KivoroServerCommonState.End)
            return null;
        var client = new KivoroClient(this, uid);
        clients.Add(client);
        RecalculateRoomPlayerIndices();
        ReadyStatusChanged();
        return client;
    }

    public void OnClientDisconnect(KivoroClient client)
    {
        if (!clients.Remove(client))
            return;
        if (client == KivoroClient.CurrentClient)
            KivoroClient.CurrentClient = null;
        RecalculateRoomPlayerIndices();
        if (clients.Count < minPlayers)
            AllPlayersReady = false;
        // All others may have waited for just that one.
        CheckReadyToBegin();
    }

    void RecalculateRoomPlayerIndices()
    {
        for (int i = 0; i < clients.Count; i++)
            clients[i].index = i;
    }

    /// <summary>Whoever isn't ready any more keeps the next round from beginning.</summary>
    public void ReadyStatusChanged()
    {
        if (!clients.TrueForAll(static client => client.readyToBegin))
            AllPlayersReady = false;
    }

    /// <summary>Begins when enough are there, and all of them are ready.</summary>
    public void CheckReadyToBegin()
    {
        ReadyStatusChanged();
        if (_serverState == KivoroServerCommonState.Prepare && clients.Count >= minPlayers && clients.TrueForAll(static client => client.readyToBegin))
            AllPlayersReady = true;
    }

    void OnRoomServerPlayersReady()
    {
        _serverState = KivoroServerCommonState.Playing;
        OnGameStart();
    }

    void OnRoomServerPlayersNotReady()
    {
        StopRountTimer();
        if (_serverState == KivoroServerCommonState.Playing)
            _serverState = KivoroServerCommonState.Prepare;
    }

    public void StartRoundTimer()
    {
        if (_roundTimerStarted)
            return;
        (_roundTimerStarted, _roundTime, _rountCount) = (true, 0, 0);
        OnRoundStart(0);
    }

    public void StopRountTimer() => _roundTimerStarted = false;

    public void Update(float seconds)
    {
        if (!_roundTimerStarted || (_roundTime += seconds) < defaultRoundDuration)
            return;
        _roundTime = 0;
        OnRoundEnd(_rountCount);
        if (_roundTimerStarted)
            OnRoundStart(++_rountCount);
    }

    protected virtual void OnGameStart() { }

    protected virtual void OnRoundStart(int count) { }

    protected virtual void OnRoundEnd(int count) { }

    /// <summary>Everybody goes home.</summary>
    public void Close()
    {
        _serverState = KivoroServerCommonState.End;
        foreach (var client in clients.ToArray())
            OnClientDisconnect(client);
        if (KivoroMirrorHelper.Server == this)
            KivoroMirrorHelper.Server = null;
    }

    public void SendMsgToClients(string text)
    {
        foreach (var client in clients.ToArray())
            client.RpcGetMsg(text);
    }
}
