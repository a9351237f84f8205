using System;
using System.Collections.Generic;

namespace VoiceRooms;

/// <summary>A room on this computer: it knows who is there and ready, and carries what they say. Whose game it is hears <see cref="OnServerGetMsg"/>.</summary>
public class KivoroServer
{
    public enum KivoroServerCommonState { Prepare, Playing }

    readonly List<KivoroClient> clients = [];
    bool allPlayersReady;

    /// <summary>From the clients, as JSON.</summary>
    public Action<string> OnServerGetMsg = static _ => { };

    public IReadOnlyList<KivoroClient> KivoroClients => clients;
    public KivoroServerCommonState _serverState { get; private set; }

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
        }
    }

    public KivoroClient Join(string uid)
    {
        var client = new KivoroClient(this, uid);
        clients.Add(client);
        RecalculateRoomPlayerIndices();
        ReadyStatusChanged();
        return client;
    }

    public void OnClientDisconnect(KivoroClient client)
    {
        clients.Remove(client);
        RecalculateRoomPlayerIndices();
    }

    void RecalculateRoomPlayerIndices()
    {
        for (int i = 0; i < clients.Count; i++)
            clients[i].index = i;
    }

    /// <summary>Whoever isn't ready any more keeps the next game from beginning.</summary>
    public void ReadyStatusChanged()
    {
        if (!clients.TrueForAll(static client => client.readyToBegin))
            AllPlayersReady = false;
    }

    void OnRoomServerPlayersReady()
    {
        _serverState = KivoroServerCommonState.Playing;
        OnGameStart();
    }

    protected virtual void OnGameStart() { }

    public void SendMsgToClients(string text)
    {
        foreach (var client in clients.ToArray())
            client.RpcGetMsg(text);
    }
}
