using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using static KivoroGame.LdGameStateMachine;
using Ludo = Kivoro.Ludogame.Protobuf;

namespace KivoroGame;

/// <summary>
/// What the server tells of a round, shown one after the other. Whatever goes wrong in a show, afterwards all stands as the server says, and the
/// next one comes.
/// </summary>
public partial class LdNetMgr(LdCore core) : LdBaseMgr(core)
{
    readonly List<IMessage> listEvent = [];
    bool isInProcessing;

    LdGameData Data => Core.LudoGameData;

    /// <summary>How often a pawn had to be put where the server has it: none should.</summary>
    public int Strays { get; private set; }

    /// <summary>Nothing is left to show.</summary>
    public bool IsIdle => listEvent.Count == 0 && !isInProcessing;

    public void Init()
    {
        var sync = Core.LudoMdu.CtrlGroup.GameDataSyncCtrl;
        // While the clouds were closed.
        listEvent.AddRange(sync.SinceStart);
        Core.Life.Hear(sync.OnNewTurnStartAction, AddEvent);
        Core.Life.Hear(sync.OnReceivedGameEventAction, AddEvent);
        Core.Life.Hear(sync.OnReceivedGameRoundResultAction, AddEvent);
        Core.Life.Hear(sync.OnGameStartAction, OnGameStart);
        Core.Life.Hear(sync.OnReceivedGameRoomInfoAction, OnReceivedGameRoomInfo);
        Core.Life.Hear(sync.OnGamePlayerStateChangeAction, OnPlayerStateChange);
        InitMsg(sync);
    }

    public void AddEvent(IMessage told)
    {
        if (told is Ludo.IMGamePlayerEvent.Message)
            isAsking = false;
        listEvent.Add(told);
    }

    /// <summary>The same round comes once more when all have chosen what they take along.</summary>
    void OnGameStart(Ludo.IMNewRoundStart.Message round)
    {
        bool wasChoosing = Core.IsChoosingProps;
        Data.SetPanoramicData(round.PanoramicInfo, round.UserInfo);
        Data.turnPlayerSeat = round.TurnPlayerSeat;
        Messenger.Broadcast(MsgType.LudoGameStart);
        if (wasChoosing && !Core.IsChoosingProps && Core.HasOpened)
            Core.TurnChange();
    }

    void OnReceivedGameRoomInfo(Ludo.IMGameRoomInfo.Message state)
    {
        if (state.PanoramicInfo == null)
            return;
        Core.SmallReconnection(state.PanoramicInfo, state.UserInfo, state.TurnPlayerSeat, state.CountdownSeconds);
        // Meanwhile somebody has won.
        if (state.GameRoundResultInfo != null && !listEvent.Exists(told => told is Ludo.IMGameRoundResult.Message))
            listEvent.Add(new Ludo.IMGameRoundResult.Message { RoomTurnInfo = state.PanoramicInfo.GameRoomTurnInfo, GameRoundResultInfo = state.GameRoundResultInfo, UserInfo = { state.UserInfo } });
        Messenger.Broadcast(MsgType.LudoConnect, Data.CountdownSeconds);
    }

    /// <summary>What the state covers already isn't shown any more.</summary>
    public void Reconnection()
    {
        isInProcessing = isAsking = false;
        listEvent.RemoveAll(told => told is not Ludo.IMGameRoundResult.Message && TurnOf(told) <= Data.nReconnectBeginTurnId);
    }

    static long TurnOf(IMessage told) => told switch
    {
        Ludo.IMNewTurnStart.Message turn => turn.RoomTurnInfo?.TurnId ?? 0,
        Ludo.IMGamePlayerEvent.Message played => played.PanoramicInfo?.GameRoomTurnInfo?.TurnId ?? 0,
        _ => 0,
    };

    /// <summary>Somebody falls asleep, or takes over again.</summary>
    void OnPlayerStateChange(Ludo.IMGamePlayerState.Message told)
    {
        if (Data.GetPlayerInfo(told.PlayerSeat) is not { } player)
            return;
        player.controlMode = (MoveControllMode)told.ControlMode;
        if (player.controlMode == MoveControllMode.Manual && !Data.IsMe(told.PlayerSeat) && Data.GetUser(told.PlayerSeat) is { } user)
            UIManager.Instance.ShowMessage(App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_gamepage_toast_return").Replace("%s", TextLooks.Plain(user.NickNameBySplit)));
        Messenger.Broadcast(MsgType.LudoUpdatePlayerName, player);
    }

    public void Update()
    {
        if (!isInProcessing && Core.HasOpened && listEvent.Count > 0)
            Core.Life.Play(ProcessEvent);
    }

    async Task ProcessEvent()
    {
        var told = listEvent[0];
        var mine = Core.Show;
        isInProcessing = true;
        try
        {
            await Show(told);
        }
        catch (OperationCanceledException) when (mine.HasEnded)
        {
        }
        catch (Exception e)
        {
            YLog.Error(e, "A show of the board game broke off");
        }
        // One has come back into a later moment.
        if (mine.HasEnded)
            return;
        listEvent.Remove(told);
        isInProcessing = false;
        if (told is Ludo.IMGamePlayerEvent.Message { PanoramicInfo: { } after })
            TakeOver(after);
    }

    async Task Show(IMessage told)
    {
        switch (told)
        {
            case Ludo.IMNewTurnStart.Message turn:
                Data.panoramicInfo.roomTurnInfo = new(turn.RoomTurnInfo);
                (Data.turnPlayerSeat, Data.turnSource) = (turn.TurnPlayerSeat, turn.TurnSource);
                Core.TurnChange();
                break;
            case Ludo.IMGamePlayerEvent.Message played:
                Data.turnPlayerSeat = played.TurnPlayerSeat;
                Core.GameMachine.Enter(StateType.LdGameWaitState);
                foreach (var one in played.Events)
                    await Core.ProcessGameEvent(one, played.Events);
                // The dice are still to be thrown.
                if (played.Events.Any(one => one.EventId == (int)GameEventId.UseProp))
                    MayThrow();
                break;
            case Ludo.IMGameRoundResult.Message result:
                Core.Ended(result);
                break;
        }
    }

    void TakeOver(PanoramicInfo after)
    {
        Data.SetPanoramicData(after);
        foreach (var pawn in Core.CharacterMgr.listPlayer)
            if (pawn.Settle())
            {
                Strays++;
                YLog.Warning($"The pawn of seat {pawn.Seat} stood elsewhere than the server has it");
            }
        Core.Map.InitItem();
        Core.BroadcastPropGet(-1, -1);
    }
}
