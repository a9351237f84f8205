/*
 * Queues new turns, player events and the round's result in listEvent and shows them one at a
 * time. Update starts ProcessEvent when no show runs and the game has opened; Show plays the
 * message, and a state that came with a player event is then taken over by TakeOver. Room info,
 * game start and player state changes skip the queue and act on arrival. Reconnection drops queued
 * messages that the state covers and frees the queue, while an interrupted ProcessEvent leaves
 * without touching it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameEvent;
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
    const int EVENT_NEW_TURN = 1, EVENT_GAMEMSG = 2, EVENT_END_GAME = 3;

    /// <summary>
    /// In order of arrival. The message being shown stays at the head until its show is over.
    /// </summary>
    readonly List<LdEvent> listEvent = [];
    bool isInProcessing;

    LdGameData Data => Core.LudoGameData;

    /// <summary>How often a pawn had to be put where the server has it: none should.</summary>
    public int Strays { get; private set; }

    /// <summary>Nothing is left to show.</summary>
    public bool IsIdle => listEvent.Count == 0 && !isInProcessing;

    public void Init()
    {
        // What came before is queued first and the handlers are attached after it, so the order of
        // arrival holds.
        var sync = Core.LudoMdu.CtrlGroup.GameDataSyncCtrl;
        // While the clouds were closed.
        foreach (var told in sync.SinceStart)
            if (told is Ludo.IMNewTurnStart.Message turn)
                OnNewTurnStart(turn);
            else if (told is Ludo.IMGamePlayerEvent.Message played)
                OnReceivedGameEvent(played);
            else if (told is Ludo.IMGameRoundResult.Message result)
                OnReceivedGameRoundResult(result);
        Core.Life.Hear(sync.OnNewTurnStartAction, OnNewTurnStart);
        Core.Life.Hear(sync.OnReceivedGameEventAction, OnReceivedGameEvent);
        Core.Life.Hear(sync.OnReceivedGameRoundResultAction, OnReceivedGameRoundResult);
        Core.Life.Hear(sync.OnGameStartAction, OnGameStart);
        Core.Life.Hear(sync.OnReceivedGameRoomInfoAction, OnReceivedGameRoomInfo);
        Core.Life.Hear(sync.OnGamePlayerStateChangeAction, OnPlayerStateChange);
        Core.Life.Hear(sync.OnRecevieTestGamePanoramic, OnRecevieTestGamePanoramic);
        InitMsg(sync);
        InitSim();
    }

    public void OnNewTurnStart(Ludo.IMNewTurnStart.Message turn)
    {
        // The server has answered, so Ask may open another question; this happens on arrival,
        // before the message is shown.
        isAsking = false;
        AddEvent(EVENT_NEW_TURN, turn);
    }

    public void OnReceivedGameEvent(Ludo.IMGamePlayerEvent.Message played)
    {
        isAsking = false;
        AddEvent(EVENT_GAMEMSG, played);
    }

    void OnReceivedGameRoundResult(Ludo.IMGameRoundResult.Message result) => AddEvent(EVENT_END_GAME, result);

    void AddEvent(int eventId, IMessage eventData) => listEvent.Add(new() { eventId = eventId, eventData = eventData });

    /// <summary>The same round comes once more when all have chosen what they take along.</summary>
    void OnGameStart(Ludo.IMNewRoundStart.Message round)
    {
        // Read before SetPanoramicData, as the test below needs the answer from the old state and
        // from the new one: TurnChange runs only when the choosing has just ended.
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
        LudoDiskCacheHelper.SetGameRoomId(state.PanoramicInfo.GameRoomTurnInfo?.RoomId, state.PanoramicInfo.GameRoomTurnInfo?.RoundId);
        Core.SmallReconnection(state.PanoramicInfo, state.UserInfo, state.TurnPlayerSeat, state.CountdownSeconds);
        // Meanwhile somebody has won.
        if (state.GameRoundResultInfo != null && !listEvent.Exists(told => told.eventId == EVENT_END_GAME))
            OnReceivedGameRoundResult(new Ludo.IMGameRoundResult.Message { RoomTurnInfo = state.PanoramicInfo.GameRoomTurnInfo, GameRoundResultInfo = state.GameRoundResultInfo, UserInfo = { state.UserInfo } });
        Messenger.Broadcast(MsgType.LudoConnect, Data.CountdownSeconds);
    }

    /// <summary>What the state covers already isn't shown any more.</summary>
    public void Reconnection()
    {
        // Frees the queue, since an interrupted ProcessEvent returns before it would do so itself.
        // With nReconnectBeginTurnId at 12, messages of turns up to 12 go and one of turn 13
        // stays, to be shown from its beginning. The result stays whatever its turn.
        isInProcessing = isAsking = false;
        listEvent.RemoveAll(told => told.eventId != EVENT_END_GAME && TurnOf(told.eventData) <= Data.nReconnectBeginTurnId);
    }

    /// <summary>
    /// A message without turn info counts as turn 0, and so as covered once the begin turn is 0 or
    /// more.
    /// </summary>
    static long TurnOf(IMessage told) => told switch
    {
        Ludo.IMNewTurnStart.Message turn => turn.RoomTurnInfo?.TurnId ?? 0,
        Ludo.IMGamePlayerEvent.Message played => played.PanoramicInfo?.GameRoomTurnInfo?.TurnId ?? 0,
        _ => 0,
    };

    /// <summary>All at once, as a developer wants to see it.</summary>
    void OnRecevieTestGamePanoramic(Ludo.IMGamePanoramic.Message told)
    {
        YLog.Error($"OnRecevieTestGamePanoramic:{told.PanoramicInfo}");
        Data.SetPanoramicData(told.PanoramicInfo);
        if (Core.HasOpened)
            Core.GameMachine.Enter(StateType.LdGameReconnectionState);
    }

    /// <summary>Somebody falls asleep, or takes over again.</summary>
    void OnPlayerStateChange(Ludo.IMGamePlayerState.Message told)
    {
        // Oneself one only finds awake.
        if (Data.GetPlayerInfo(told.PlayerSeat) is not { } player || Data.IsMe(told.PlayerSeat) && told.ControlMode == (int)MoveControllMode.Automatic)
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
        // Taken before the await, because the tests below ask about the show under which this
        // message began, not the one that is current by then.
        var mine = Core.Show;
        isInProcessing = true;
        try
        {
            await Show(told.eventData);
        }
        catch (OperationCanceledException) when (mine.HasEnded)
        {
        }
        catch (Exception e)
        {
            // Not passed on: the message still leaves the queue below and its state is taken over,
            // so a failed show doesn't hold up the next.
            YLog.Error(e, "A show of the board game broke off");
        }
        // One has come back into a later moment.
        if (mine.HasEnded)
            return;
        // Both steps come before TakeOver, so the queue goes on even if taking over throws.
        listEvent.Remove(told);
        isInProcessing = false;
        if (told.eventData is Ludo.IMGamePlayerEvent.Message { PanoramicInfo: { } after })
            TakeOver(after);
    }

    async Task Show(IMessage told)
    {
        switch (told)
        {
            case Ludo.IMNewTurnStart.Message turn:
                Data.panoramicInfo.roomTurnInfo = new(turn.RoomTurnInfo);
                (Data.turnPlayerSeat, Data.turnSource, RollTime) = (turn.TurnPlayerSeat, turn.TurnSource, 0);
                // Comes last: turn, seat and source are the new turn's by now, and RollTime is
                // back at zero.
                Core.TurnChange();
                break;
            case Ludo.IMGamePlayerEvent.Message played:
                Data.turnPlayerSeat = played.TurnPlayerSeat;
                // Keeps the machine waiting while the events are shown; after a UseProp event
                // MayThrow below gives the input back.
                Core.GameMachine.Enter(StateType.LdGameWaitState);
                // Looked up ahead, so that UseItemStart runs before the first event and UseItemEnd
                // after the last, wherever the rollback stands in the list.
                var rollback = GetRollbackEvent(played.Events);
                if (rollback != null)
                    Core.UseItemStart(rollback);
                // Strictly in list order: each event is awaited before the next begins, and gets
                // the whole list along.
                foreach (var one in played.Events)
                    await Core.ProcessGameEvent(one, played.Events);
                if (rollback != null)
                    Core.UseItemEnd(rollback);
                // The dice are still to be thrown.
                if (played.Events.Any(one => one.EventId == (int)GameEventId.UseProp))
                    MayThrow();
                break;
            case Ludo.IMGameRoundResult.Message result:
                Core.Ended(result);
                break;
        }
    }

    /// <summary>Null when nobody slips.</summary>
    static EventInfo GetRollbackEvent(IEnumerable<EventInfo> events) => events.FirstOrDefault(one => one.EventId == (int)GameEventId.Rollback);

    void TakeOver(PanoramicInfo after)
    {
        // The state goes in first, because InitItem below compares the board with the prop list
        // set here.
        Data.SetPanoramicData(after);
        // Settle answers true for a pawn that was out of place; that is counted and logged, and
        // the round goes on.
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
