/*
 * Carries one round from its entry to the settlement or back home. OnCreate starts an LdCore and
 * fills it either from a new round's message or from the state of a round already running. Show
 * then opens the panels and listens to room, sync and game messages through Front, while what must
 * last as long as the node hangs on Life. Update drives the core each time it is called. The round
 * leaves through PushLudoGameSettlementNode when there is a result, and through GoHome or
 * Core.Failed when there is none.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using App.Data.Models;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.Common;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using Kivoro.Ludogame.Protobuf.GameRoundResult;
using KivoroFramework;
using Newtonsoft.Json.Linq;
using static KivoroGame.LudoPlayingDataManager;
using ChatMessage = LiveRooms.ChatMessage;
using Code = Kivoro.Base.Protobuf.Code;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>A round, from its beginning or from the middle, to its end.</summary>
public class LudoGamePlayingNode : LudoBaseBusinessNode
{
    /// <summary>One has chosen oneself what one takes along; else the server has, and it is shown when it says so.</summary>
    public bool IsManualChosenPrepareProp { get; private set; }

    /// <summary>
    /// Goes up with the first tip and never down again, so the tip comes at most once for each
    /// node.
    /// </summary>
    public bool IsDoneToastWaitingPrepareProp { get; private set; }

    public override Node NodeType => Node.LudoGamePlayingNode;

    public LdCore Core { get; private set; }

    GameRoomMgr Room => LudoMdu.GameRoomMgr;

    public override void OnCreate()
    {
        base.OnCreate();
        var world = Game.LudoWorld;
        Life.Pair(world.HideStart, world.HideEnd);
        Core = LdCore.Begin();
        Life.OnEnd(Core.OnDestroy);
        // Both callbacks are in place before Core.Init, so the core has somewhere to report to
        // from the start.
        Core.Ended = told =>
        {
            var result = (Ludo.IMGameRoundResult.Message)told;
            PushLudoGameSettlementNode(result.GameRoundResultInfo, result.RoomTurnInfo, result.UserInfo);
        };
        Core.Failed = () =>
        {
            // The clouds normally open on LudoGameStartLoadOk. When the board can't be built,
            // LdGameLoadingState returns before it sends that, so they have to be opened here.
            LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
            UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
            Push(Node.LudoHomeNode, null);
        };
        LudoMdu.CtrlGroup.LudoRecoveryCtrl.SaveGameInfo(LudoMdu.Model.Turn);
        // Needs the environment that LudoLoadingNode has stored; LudoEnvironmentInfo.Of puts an
        // empty GameLogicShow where the server sent none.
        var times = LudoMdu.Model.LudoEnvironmentInfo.GameLogicShow;
        if (Extra<Ludo.IMNewRoundStart.Message>("Message") is { } round)
        {
            // In a new round there is no list of choices to count, so the phase tells whether
            // anybody still has to choose.
            IsAllPlayerChoseProp = round.PanoramicInfo.GamePhase != (int)GamePhase.ChoseProp;
            // The division is between whole numbers: 1500 milliseconds become 1 second. The last
            // two arguments say that nothing is caught up with and that no remaining seconds are
            // known.
            Core.Init(LudoMdu, round.PanoramicInfo, round.UserInfo, round.TurnPlayerSeat, new()
            {
                PropIdList = [.. round.CanChosePropIds], ChosePropCountDownSeconds = times.ChosePropCountDown, NewRoundAssetSeconds = times.NewRoundAssetMills / 1000,
                IsAllChosenProp = IsAllPlayerChoseProp,
            }, false, -1);
        }
        else if (Extra<Ludo.IMGameRoomInfo.Message>("GameRoomInfo") is { } state)
        {
            // One entry for each player who has chosen: with four players and three entries the
            // choosing still goes on.
            IsAllPlayerChoseProp = state.PlayerChosePropInfos.Count == state.PanoramicInfo.PlayerInfos.Count;
            // Here the seconds to choose in come from the state and not from the configured times,
            // because part of them may have passed; the turn's own countdown goes along as the
            // last argument.
            Core.Init(LudoMdu, state.PanoramicInfo, state.UserInfo, state.TurnPlayerSeat, new()
            {
                IsReconnectEntry = true, PropIdList = [.. state.CanChosePropIds], HaveBeenChosenPropInfoList = [.. state.PlayerChosePropInfos],
                ChosePropCountDownSeconds = state.ChosePropCountdownSeconds, NewRoundAssetSeconds = times.NewRoundAssetMills / 1000, IsAllChosenProp = IsAllPlayerChoseProp,
            }, true, state.CountdownSeconds);
        }
    }

    protected override void Show()
    {
        Panel(UIType.LudoGamePlayingEffectPanel);
        Panel(UIType.LudoGamePlayingPanel);
        // The panel is opened only later, by OnSceneLoadComplete, but its closing is arranged now,
        // so it can't outlast this node's front.
        Front.OnEnd(LudoGamePreparePropPanel.CloseMySelf);
        LudoMdu.CtrlGroup.LudoSwitchCamSizeCtrl.ActiveCtrl();
        Room.UpdateConference();
        Front.Hear(Room.OnRoomOver, () => GoHome("ludo_message_game_toast_over"));
        Front.Hear(Room.OnRoomKickedOutSelf, _ => GoHome("ludo_roompage_kickout_popup_title"));
        Front.Hear(Room.OnGroupInAck, OnGroupInAckAction);
        Front.Hear(Room.OnWarningUserBan, OnWarningUserBanAction);
        Front.Hear(Room.OnReceivedLiveRoomInvite, OnReceivedLiveRoomInvite);
        Front.Hear(LudoMdu.CtrlGroup.GameDataSyncCtrl.OnReceivePreparePropAction, OnReceiveIMPreparePropAction);
        Front.Hear(MsgType.LudoToastWaitingPrepareProp, ToastWaitingPrepareProp);
        Front.Hear<PropItem>(MsgType.LudoManualChosenPrepareProp, OnManualChosenPrepareProp);
        // LdGameLoadingState waits a frame before it builds the board, which leaves time for this
        // listener and the panels to be there.
        Front.Hear(MsgType.LudoGameStartLoadOk, OnSceneLoadComplete);
        // Whatever one was still thinking of: it has begun.
        Front.Hear<int, int>(MsgType.LudoTurnStart, (_, _) => LudoGamePreparePropPanel.CloseMySelf());
    }

    void OnSceneLoadComplete()
    {
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
        if (Core.IsChoosingProps)
            LudoGamePreparePropPanel.OpenMySelf(this, Core.LudoGameData.panoramicInfo.roomTurnInfo);
    }

    public override void OnPause()
    {
        Messenger.Broadcast(MsgType.LudoHugeAvatarActive, false);
        // Ends a pinch that is still going on; otherwise the camera would stay in its finger mode.
        LudoMdu.CtrlGroup.LudoSwitchCamSizeCtrl.DeActiveCtrl();
        // "Leave the game?" means nothing once it is over.
        UIManager.Instance.CancelAllDialog();
        LudoComponentCtr.CloseLudoProfilePage();
        LudoMessageCtrl.CloseKeyBoard();
        GameRoomMgr.HideConversation();
        base.OnPause();
    }

    public override void Update() => Core.Update();

    /// <summary>
    /// With null for why, one goes home without a message.
    /// </summary>
    void GoHome(string why)
    {
        LudoMdu.Model.LudoLiveRoomInfo.Dispose();
        Room.StopConference();
        Push(Node.LudoHomeNode, null);
        if (why != null)
            UIManager.Instance.ShowMessageWithKey(why);
    }

    /// <summary>Back after a while: perhaps it went on without one, to its end.</summary>
    void OnGroupInAckAction(GroupInAck told)
    {
        // Success without a room in the answer doesn't count as ended; the round then simply goes
        // on.
        bool hasEnded = told.Ack.ErrorCode == (int)Code.ScSuccess && told.Room is { InfoData.RoomInfo.Status: not (int)LudoRoomPrepareNode.RoomStatus.Start };
        if (told.Ack.ErrorCode == (int)Code.ApiRoomStatusNotExist)
            GoHome("ludo_message_game_toast_over");
        else if (told.Ack.ErrorCode != (int)Code.ApiRoomUserNotInRoom && !hasEnded)
            return;
        else if (told.Game is { GameRoundResultInfo: { } result } game)
            PushLudoGameSettlementNode(result, game.PanoramicInfo?.GameRoomTurnInfo, game.UserInfo);
        else if (hasEnded)
            GoHome(null);
        else
            AskForResult();
    }

    void AskForResult()
    {
        var (waiting, turn) = (LudoMdu.CtrlGroup.LudoCommonWaitingCtrl, LudoMdu.Model.Turn);
        var asked = Front.Part();
        asked.Pair(waiting.ShowWaiting, waiting.HideWaiting);
        LudoNet.GetGameRoundResult(asked, LudoMdu.Model.LudoLiveRoomInfo.RoomId, turn?.RoundId, answer =>
        {
            // Hides the waiting sign before either way out is taken. Everything but a good answer
            // with a result in it leads home.
            asked.End();
            if (answer is { IsGood: true, Value.GameRoundResultInfo: { } result })
                PushLudoGameSettlementNode(result, answer.Value.RoomTurnInfo, answer.Value.UserInfo);
            else
                GoHome("ludo_gamepage_toast_outofgame");
        });
    }

    /// <summary>What somebody takes along, as the server has it.</summary>
    void OnReceiveIMPreparePropAction(Ludo.IMGamePlayerChoseProp.Message told)
    {
        // Only one's own choice goes on from here; those of other seats, and all of them for
        // somebody who just watches, are dropped.
        if (told.PlayerChosePropInfo is not { } chosen || Core.LudoGameData.GetMyPlayerInfo() is not { } me || me.PlayerSeatIndex != chosen.PlayerSeat)
            return;
        IsAllPlayerChoseProp = told.IsAllPlayerChoseProp;
        // Each id is one piece, so the same id twice adds two.
        foreach (int prop in chosen.ChosePropIds)
            me.AddItem(prop);
        Messenger.Broadcast(MsgType.LudoReceiveIMPrepareProp, told);
        // A choice made by hand has already started its animation in OnManualChosenPrepareProp;
        // without this check it would run twice. Of several props, the first is shown.
        if (!IsManualChosenPrepareProp && chosen.ChosePropIds.Count > 0)
            Messenger.Broadcast(MsgType.LudoUpdatePlayerGetPropAnimStart, chosen.PlayerSeat, (int)chosen.ChosePropIds[0]);
    }

    void OnManualChosenPrepareProp(PropItem prop)
    {
        // Set before the server's confirmation arrives, since OnReceiveIMPreparePropAction goes by
        // it.
        IsManualChosenPrepareProp = true;
        Messenger.Broadcast(MsgType.LudoUpdatePlayerGetPropAnimStart, Core.LudoGameData.GetMyPlayerInfo().PlayerSeatIndex, prop.PropId);
    }

    void ToastWaitingPrepareProp()
    {
        if (IsAllPlayerChoseProp || IsDoneToastWaitingPrepareProp)
            return;
        IsDoneToastWaitingPrepareProp = true;
        LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(Text("ludo_gamepage_top_tips_waitothers"));
    }

    /// <summary>One hears of it, and plays on.</summary>
    void OnReceivedLiveRoomInvite(ChatMessage invited)
    {
        if (invited.Content?.UserInfo is not { } inviter)
            return;
        LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipInvitedP1(Text("ludo_gamepage_notice_content_invite").Replace("%s", TextLooks.Plain(inviter.Name)));
        var room = LudoMdu.Model.LudoLiveRoomInfo;
        // Taken now because the answer comes later, when GoHome may already have disposed of the
        // room's data.
        var (id, owner) = (room.RoomId, room.HomeOwnerMember?.Uid);
        // Tracks 1 only for a clear true, and 0 for false or null. A failed call, or no call
        // object at all, tracks nothing.
        NativeManager.SendNativeService("FriendService", "isFriend", new Dictionary<string, string> { ["userId"] = inviter.Id })?.AddCallback(
            Front.Guard<JToken>(answer => LudoBusinessTrackHelper.ViewCardInvitedInGame(id, owner, inviter.Id, (bool?)answer == true ? 1 : 0)), _ => { });
    }

    /// <param name="then">Whether one is heard now.</param>
    public void OnTogMicValueChanged(bool isOn, Action<bool> then) => LudoAuthorizationHelper.OpenMicrophone(LudoMdu, isOn, then);

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
}
