using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>
/// What the server tells of a round, shown one after the other. Whatever goes wrong in a show, afterwards all stands as the server says, and the
/// next one comes.
/// </summary>
public class LdNetMgr(LdCore core)
{
    readonly List<IMessage> listEvent = [];
    int run;
    bool isInProcessing, isAsking;

    LdGameData Data => core.LudoGameData;

    /// <summary>How to ask for a throw: held or not, and what to do with "no".</summary>
    public Action<bool, Action> Throws { get; set; } = (_, _) => { };

    /// <summary>How to ask for a prop's use: which, for whom, and what to do with "no".</summary>
    public Action<int, IReadOnlyList<int>, Action> Uses { get; set; } = (_, _, _) => { };

    /// <summary>How the others learn that one holds the dice.</summary>
    public Action Holds { get; set; } = () => { };

    /// <summary>Seconds for which one's own last throw was held.</summary>
    public float RollTime { get; private set; }

    /// <summary>How often a pawn had to be put where the server has it: none should.</summary>
    public int Strays { get; private set; }

    /// <summary>Nothing is left to show.</summary>
    public bool IsIdle => listEvent.Count == 0 && !isInProcessing;

    public void Receive(IMessage told)
    {
        if (told is Ludo.IMGamePlayerEvent.Message)
            isAsking = false;
        switch (told)
        {
            case Ludo.IMNewTurnStart.Message or Ludo.IMGamePlayerEvent.Message or Ludo.IMGameRoundResult.Message:
                listEvent.Add(told);
                break;
            case Ludo.IMNewRoundStart.Message round:
                bool wasChoosing = core.IsChoosingProps;
                Data.SetPanoramicData(round.PanoramicInfo, round.UserInfo);
                Data.turnPlayerSeat = round.TurnPlayerSeat;
                Messenger.Broadcast(MsgType.LudoGameStart);
                if (wasChoosing && !core.IsChoosingProps && core.HasOpened)
                    core.TurnChange();
                break;
            case Ludo.IMGameRoomInfo.Message state:
                Resume(state);
                break;
            case Ludo.IMGamePlayerState.Message mode when !Data.IsMe(mode.PlayerSeat) && Data.GetPlayerInfo(mode.PlayerSeat) is { } player:
                player.ControlMode = mode.ControlMode;
                Messenger.Broadcast(MsgType.LudoUpdatePlayerName, player);
                break;
        }
    }

    /// <summary>Back after a while away: as it is now, and then on from there.</summary>
    void Resume(Ludo.IMGameRoomInfo.Message state)
    {
        if (state.PanoramicInfo == null)
            return;
        Data.SetPanoramicData(state.PanoramicInfo, state.UserInfo);
        (Data.turnPlayerSeat, Data.CountdownSeconds, Data.nReconnectBeginTurnId) = (state.TurnPlayerSeat, state.CountdownSeconds, state.PanoramicInfo.GameRoomTurnInfo?.TurnId ?? -1);
        listEvent.RemoveAll(told => told is not Ludo.IMGameRoundResult.Message && TurnOf(told) <= Data.nReconnectBeginTurnId);
        // Meanwhile somebody has won.
        if (state.GameRoundResultInfo != null && !listEvent.Exists(told => told is Ludo.IMGameRoundResult.Message))
            listEvent.Add(new Ludo.IMGameRoundResult.Message { RoomTurnInfo = state.PanoramicInfo.GameRoomTurnInfo, GameRoundResultInfo = state.GameRoundResultInfo, UserInfo = { state.UserInfo } });
        // A show that still runs belongs to the past.
        run++;
        isInProcessing = false;
        if (core.HasOpened)
            core.Reconnect();
    }

    static long TurnOf(IMessage told) => told switch
    {
        Ludo.IMNewTurnStart.Message turn => turn.RoomTurnInfo?.TurnId ?? 0,
        Ludo.IMGamePlayerEvent.Message played => played.PanoramicInfo?.GameRoomTurnInfo?.TurnId ?? 0,
        _ => 0,
    };

    public void Update()
    {
        if (!isInProcessing && core.HasOpened && listEvent.Count > 0)
            core.Life.Play(ProcessEvent);
    }

    async Task ProcessEvent()
    {
        var told = listEvent[0];
        int mine = ++run;
        isInProcessing = true;
        try
        {
            await Show(told, mine);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            YLog.Error(e, "A show of the board game broke off");
        }
        if (mine != run || core.Life.HasEnded)
            return;
        listEvent.Remove(told);
        isInProcessing = false;
        if (told is not Ludo.IMGamePlayerEvent.Message { PanoramicInfo: { } after } happened)
            return;
        TakeOver(after);
        // The dice are still to be thrown.
        if (happened.Events.Any(e => e.EventId == (int)GameEventId.UseProp))
        {
            Data.PropUsedIn = Data.panoramicInfo.GameRoomTurnInfo.TurnId;
            core.TurnChange();
        }
    }

    async Task Show(IMessage told, int mine)
    {
        switch (told)
        {
            case Ludo.IMNewTurnStart.Message turn:
                Data.panoramicInfo.GameRoomTurnInfo = turn.RoomTurnInfo.Clone();
                Data.turnPlayerSeat = turn.TurnPlayerSeat;
                core.TurnChange();
                break;
            case Ludo.IMGamePlayerEvent.Message played:
                Data.turnPlayerSeat = played.TurnPlayerSeat;
                foreach (var one in played.Events)
                {
                    await core.ProcessGameEvent(one, played.Events);
                    if (mine != run)
                        return;
                }
                break;
            case Ludo.IMGameRoundResult.Message result:
                core.End(result);
                break;
        }
    }

    void TakeOver(PanoramicInfo after)
    {
        Data.SetPanoramicData(after);
        foreach (var pawn in core.CharacterMgr.listPlayer)
            if (pawn.Settle())
            {
                Strays++;
                YLog.Warning($"The pawn of seat {pawn.Seat} stood elsewhere than the server has it");
            }
        core.Map.InitItem();
        Messenger.Broadcast(MsgType.LudoPlayingPropGet, -1, -1);
    }

    public void RequestRoll(bool isLong, float seconds) => Ask(refused =>
    {
        RollTime = seconds;
        Throws(isLong, refused);
    });

    public void RequestUseProp(int prop, IReadOnlyList<int> seats) => Ask(refused => Uses(prop, seats, refused));

    void Ask(Action<Action> ask)
    {
        if (isAsking || !core.CanRoll)
            return;
        long turn = Data.panoramicInfo.GameRoomTurnInfo.TurnId;
        isAsking = true;
        core.State = LdCore.StateType.LdGameWaitState;
        Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, false);
        ask(() =>
        {
            isAsking = false;
            // Nothing has come of it: one may try again.
            if (Data.panoramicInfo.GameRoomTurnInfo.TurnId == turn && IsIdle && core.State == LdCore.StateType.LdGameWaitState)
                core.TurnChange();
        });
    }

    public void RequestLongRoll() => Holds();

    /// <summary>For the throw that has come.</summary>
    public float TakeRollTime() => core.IsTurnPlayerMe ? RollTime : 0;
}
