/*
 * Answers what the room and other people send while the waiting room is in front; HearRoom
 * subscribes most of these handlers. Reminders become dialogs through Ask, chat goes to the
 * speaker's seat, and an invitation card can lead to another room. OnGameStart shows the draw for
 * the first seat, then Play pushes the playing node. OnGroupInAckAction catches up after a lost
 * connection and goes to the round, to its settlement or out of the room. Once isLeaving is set, a
 * repeated start and later invitations are ignored.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;
using ChatMessage = LiveRooms.ChatMessage;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;
using Statistics = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

// What the room tells: reminders, the beginning, and that one is wanted elsewhere.
public partial class LudoRoomPrepareNode
{
    const string Think = "global_popupbutton_general_center_think", Known = "global_popupbutton_general_center_known_countdown";
    const float DialogDuration = 5;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>Back after a while without a network: perhaps they have begun, or even ended.</summary>
    void OnGroupInAckAction(GroupInAck told)
    {
        // Other codes change nothing, and neither does a success while the room isn't in Start.
        switch ((Code)told.Ack.ErrorCode)
        {
            case Code.ApiRoomUserNotInRoom:
                // The room has let this player go, so the result has to be asked for separately.
                // Without a known turn the round id is null.
                LudoNet.GetGameRoundResult(Front, CurrentLudoLiveRoomInfo.RoomId, LudoMdu.Model.Turn?.RoundId, answer =>
                {
                    // Only a good answer that holds a result leads to the settlement; a failed or
                    // empty one means leaving with a toast.
                    if (answer is { IsGood: true, Value.GameRoundResultInfo: { } result })
                        PushLudoGameSettlementNode(result, answer.Value.RoomTurnInfo, answer.Value.UserInfo);
                    else
                        LeaveAfterwards("ludo_gamepage_toast_outofgame");
                });
                break;
            case Code.ApiRoomStatusNotExist:
                LeaveAfterwards("ludo_message_game_toast_over");
                break;
            // Without the check on isLeaving, an answer that comes during the draw would start a
            // second transition to the same round.
            case Code.ScSuccess when CurrentRoomStatus == RoomStatus.Start && !isLeaving:
                // The result is looked at first: when it is there the round is over, even if the
                // message also has the panoramic information.
                if (told.Game is { GameRoundResultInfo: { } ended })
                    PushLudoGameSettlementNode(ended, told.Game.PanoramicInfo?.GameRoomTurnInfo, told.Game.UserInfo);
                else if (told.Game is { PanoramicInfo: not null })
                    Play("GameRoomInfo", told.Game);
                break;
        }
    }

    /// <summary>
    /// The kind is the key the round is stored under: "Message" for one that has just begun,
    /// "GameRoomInfo" for one found already running.
    /// </summary>
    void Play(string kind, Google.Protobuf.IMessage round)
    {
        // OnGameStart has set it already, but the way through OnGroupInAckAction has not.
        isLeaving = true;
        UIManager.Instance.CancelAllDialog();
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Push(Node.LudoGamePlayingNode, new BusinessNodeIntent().PutExtra(kind, round)));
    }

    void OnGameStart(Ludo.IMNewRoundStart.Message round)
    {
        // The same round comes once more when everybody has chosen what they take along.
        if (isLeaving)
            return;
        // Set before the draw and not after it, so that the close button, invitations and the
        // repeated message are ignored while it turns.
        isLeaving = true;
        Messenger.Broadcast(MsgType.LudoPlatformStart);
        LudoComponentCtr.CloseLudoProfilePage();
        HideInvitation();
        LudoMessageCtrl.CloseKeyBoard();
        HideGroupConversation();
        // The seat is already in the message, so the draw only shows a choice that has been made.
        // The round itself begins in a callback, through Play.
        Platform.BeginRotate((PlayerId)round.TurnPlayerSeat, Front.Guard(() => Play("Message", round)), Front.Guard(() => OnEndRotate.Invoke(round.TurnPlayerSeat)));
        OnBeginRotate.Invoke(round.TurnPlayerSeat);
        // A question still open, such as the one about quitting, no longer fits once the round
        // begins.
        UIManager.Instance.CancelAllDialog();
    }

    /// <summary>However the dialog ends, nobody stays in a room that isn't theirs any more.</summary>
    void OnRoomKickedOutSelf()
    {
        // This has to come first: it cancels all dialogs, and would take the notice below with
        // them.
        LeaveAfterwards();
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_kickout_popup_title").SetPositiveTextKey(Known).SetDuration(DialogDuration).SetShowCancel(false).Show();
    }

    void OnRemindAddAiBot()
    {
        // Only a member with Role 1 is asked. A missing SelfMember fails the pattern too, so
        // nothing opens then.
        if (CurrentLudoLiveRoomInfo.SelfMember is { Role: 1 })
            Ask("ludo_roompage_popup_title_inviteai", "ludo_roompage_popup_content_inviteai", "global_operate_general_button_invite", () => LudoMdu.Net.AcceptRobot(CurrentLudoLiveRoomInfo.RoomId),
                isSo => Statistics.ClickDialogMatchRobot(isSo ? "ensure" : "cancel", CurrentLudoLiveRoomInfo.RoomId, Owner));
    }

    void OnRemindStartGame()
    {
        if (CurrentLudoLiveRoomInfo.SelfMember is { Role: 1 })
            Ask("ludo_roompage_popup_title_start", "ludo_roompage_popup_content_start", "ludo_roompage_popup_button_start", Start,
                isSo => Statistics.ClickDialogStart(isSo ? "ensure" : "cancel", CurrentLudoLiveRoomInfo.RoomId, Owner));
    }

    void OnRoomUrgePrepare()
    {
        // The counterpart for Role 0. The dialog has no callback and only reminds; getting ready
        // is left to OnClickBtnGo.
        if (CurrentLudoLiveRoomInfo.SelfMember is { Role: 0 })
            UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_ready_popup_title").SetContentKey("ludo_roompage_ready_popup_content")
                .SetPositiveTextKey(Known).SetDuration(DialogDuration).SetShowCancel(false).Show();
    }

    /// <param name="answered">For the statistics.</param>
    void Ask(string title, string content, string yes, Action agreed, Action<bool> answered = null) => UIManager.Instance.CreateCommonDialog().SetTitleKey(title).SetContentKey(content)
        .SetPositiveTextKey(yes).SetNegativeTextKey(Think).SetShowCancel(false).SetNegativeCallBack(() => answered?.Invoke(false)).SetPositiveCallBack(Front.Guard(() =>
        {
            // Agreeing acts on the room and so goes through Front.Guard; declining only reports
            // false.
            agreed();
            answered?.Invoke(true);
        })).Show();

    void OnReceivedChatMessage(ChatMessage said)
    {
        // Nothing is shown for a blocked sender or one without a seat. A message without content
        // still reaches the seat, as empty text.
        if (!Rooms.Blocks(said.SenderUserId) && Platform.GetPlayerIdByUid(said.SenderUserId) is not PlayerId.Invalid and var seat)
            Platform.ShowPlayerMessage(seat, said.Content?.MessageContent ?? "");
    }

    void OnReceivedLiveRoomInvite(ChatMessage invited)
    {
        // Needs an inviter and a room id that isn't empty; an invitation to the room one is
        // already in is dropped.
        if (isLeaving || invited.Content is not { UserInfo: { } inviter, RoomId: { Length: > 0 } room } || room == CurrentLudoLiveRoomInfo.RoomId)
            return;
        NativeManager.SendNativeService("FriendService", "isFriend", new Dictionary<string, string> { ["userId"] = inviter.Id })?.AddCallback(Front.Guard<JToken>(answer =>
        {
            // Checked once more, since a round may have begun while the phone app was answering.
            // Without a yes or no there is no card.
            if (isLeaving || (bool?)answer is not { } isFriend)
                return;
            // Kept for the callbacks: the card may be tapped after the room's information has
            // changed, and the statistics belong to the room where it appeared.
            var (here, owner, friend) = (CurrentLudoLiveRoomInfo.RoomId, Owner, isFriend ? 1 : 0);
            LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipInvitedP0(inviter.Name, inviter.Profile, isFriend ? Text("ludo_roompage_notice_content_invite_friend") : "", Front.Guard(() =>
            {
                Statistics.ClickCardInvitedAcceptGlobal(here, owner, inviter.Id, friend);
                Ask("ludo_share_popup_invite_title", "ludo_share_popup_invite_coontent", "ludo_share_popup_invite_button_join", () => ChangeRoom(room, () =>
                    Statistics.ClickCardInvitedSecondAcceptGlobal(here, owner, inviter.Id, friend)));
            }));
            Statistics.ViewCardInvitedAcceptGlobal(here, owner, inviter.Id, friend);
        }), _ => { });
    }

    void ChangeRoom(string room, Action answered) => Rooms.QuitGameRoom(hasLeft =>
    {
        if (hasLeft && IsNodeActive())
            Push(Node.LudoHomeNode, new BusinessNodeIntent().PutExtra("roomId", room));
        // Runs whether or not quitting worked, so the second click is counted in both cases.
        answered();
    });
}
