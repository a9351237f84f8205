using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using App.KivoroFramework.Extension;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using LiveRooms;
using Newtonsoft.Json.Linq;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;
using Statistics = KivoroGame.LudoBusinessTrackHelper;

namespace KivoroGame;

/// <summary>The room before a round: friends are invited and come, everybody chooses a pose, and the owner begins.</summary>
public class LudoRoomPrepareNode : LudoBaseBusinessNode
{
    const string Think = "global_popupbutton_general_center_think", Known = "global_popupbutton_general_center_known_countdown";
    const float DialogDuration = 5;
    const int ClickInterval = 500;

    string _currentSelectUid = "";
    bool isBeginning;

    public override Node NodeType => Node.LudoRoomPrepareNode;

    public LudoPlatformMgr Platform { get; private set; }

    /// <summary>The platform chooses who begins; then it has chosen. Both tell the seat.</summary>
    public Signal<int> OnBeginRotate { get; } = new();

    public Signal<int> OnEndRotate { get; } = new();

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    protected override void Show()
    {
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
        var scene = Game.LudoWorld;
        HideHome();
        Platform = new(Front, scene.Place("PrepareRoot").Transform, scene, LudoMdu.Model.LudoEnvironmentInfo, LudoMdu.CtrlGroup.SoundCtrl, pose =>
            LudoMdu.GameRoomMgr.SyncUserData(Json.Write(new LudoUserData { CurrentAnimAssetId = pose })))
        {
            Nudged = () => LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4),
        };
        Platform.Show(Room.Members);
        HearRoom();
        var room = LudoMdu.GameRoomMgr;
        Front.Hear(room.OnReceivedChatMessage, said => Platform.ShowPlayerMessage(said.SenderUserId, said.Content?.MessageContent ?? ""));
        Front.Hear(room.OnReceivedLiveRoomInvite, OnReceivedLiveRoomInvite);
        Front.Hear(room.OnRoomOver, LeaveAfterwards);
        Front.Hear(MsgType.LudoPlatformClickPlayer, ((Callback<string>)OpenProfile).Throttle(ClickInterval));
        Front.OnEnd(LudoComponentCtr.CloseLudoProfilePage);
        Front.OnEnd(GameRoomMgr.HideConversation);
        Front.OnEnd(LudoMessageCtrl.CloseKeyBoard);
        Front.OnEnd(HideInvitation);
        Panel(UIType.LudoRoomPreparePanel);
        if (LudoMdu.Model.IsClickToInvite)
            Invite();
        LudoMdu.Model.IsClickToInvite = false;
    }

    void HearRoom()
    {
        var (room, sync) = (LudoMdu.GameRoomMgr, LudoMdu.CtrlGroup.GameDataSyncCtrl);
        Front.Hear(room.OnSelfJoinRoom, _ => Platform.Show(Room.Members));
        Front.Hear(room.OnRoomStatusChange, _ => Platform.Show(Room.Members));
        Front.Hear(room.OnRoomGameInfoSync, OnRoomGameInfoSync);
        Front.Hear(room.OnUserJoinRoom, _ =>
        {
            Platform.Show(Room.Members);
            LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
        });
        Front.Hear(room.OnUserQuitRoom, left =>
        {
            Platform.Show(Room.Members);
            if (left.QuitUid == _currentSelectUid)
                LudoComponentCtr.CloseLudoProfilePage();
        });
        Front.Hear(room.OnUserDataChange, changed => Platform.OnReceiveUserData(changed.Uid, changed.UserData));
        Front.Hear(room.OnRoomKickedOutSelf, _ => OnRoomKickedOutSelf());
        Front.Hear(room.OnRemindAddAiBot, _ =>
        {
            if (Room.SelfMember is { Role: 1 })
                Ask("ludo_roompage_popup_title_inviteai", "ludo_roompage_popup_content_inviteai", "global_operate_general_button_invite", () => LudoMdu.Net.AcceptRobot(Room.RoomId),
                    isSo => Statistics.ClickDialogMatchRobot(isSo ? "ensure" : "cancel", Room.RoomId, Owner));
        });
        Front.Hear(room.OnRemindStartGame, _ =>
        {
            if (Room.SelfMember is { Role: 1 })
                Ask("ludo_roompage_popup_title_start", "ludo_roompage_popup_content_start", "ludo_roompage_popup_button_start", Start,
                    isSo => Statistics.ClickDialogStart(isSo ? "ensure" : "cancel", Room.RoomId, Owner));
        });
        Front.Hear(room.OnRoomUrgePrepare, _ =>
        {
            if (Room.SelfMember is { Role: 0 })
                UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_ready_popup_title").SetContentKey("ludo_roompage_ready_popup_content")
                    .SetPositiveTextKey(Known).SetDuration(DialogDuration).SetShowCancel(false).Show();
        });
        Front.Hear(room.OnWarningUserBan, ban =>
        {
            if (!ban.BanState)
                return;
            LudoMessageCtrl.CloseKeyBoard();
            UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
        });
        Front.Hear(sync.OnGameStartAction, OnGameStart);
        // Back after a while without a network, and they have begun.
        Front.Hear(sync.OnReceivedGameRoomInfoAction, running =>
        {
            if (running is not { GameRoundResultInfo: null, PanoramicInfo: not null } || Room.RoomInfo?.Status != LudoLiveRoomInfo.Playing || isBeginning)
                return;
            isBeginning = true;
            UIManager.Instance.CancelAllDialog();
            LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, running));
        });
    }

    void OnRoomGameInfoSync(IMRoomGameInfoSyncMsg told)
    {
        if (told.Code == (int)Kivoro.Base.Protobuf.Code.ScSuccess)
        {
            Platform.Show(Room.Members);
            return;
        }
        UIManager.Instance.ShowMessageWithKey("ludo_message_game_toast_over");
        LeaveAfterwards();
    }

    string Owner => Room.HomeOwnerMember?.Uid;

    public void Track(string action, string friend = "") => Statistics.ClickWidgetPreparePage(action, Room.RoomId, Owner, friend);

    /// <param name="answered">For the statistics.</param>
    void Ask(string title, string content, string yes, Action agreed, Action<bool> answered = null) => UIManager.Instance.CreateCommonDialog().SetTitleKey(title).SetContentKey(content)
        .SetPositiveTextKey(yes).SetNegativeTextKey(Think).SetShowCancel(false).SetNegativeCallBack(() => answered?.Invoke(false)).SetPositiveCallBack(Front.Guard(() =>
        {
            answered?.Invoke(true);
            agreed();
        })).Show();

    void OnGameStart(Ludo.IMNewRoundStart.Message round)
    {
        // The same round comes once more when everybody has chosen what they take along.
        if (isBeginning)
            return;
        isBeginning = true;
        UIManager.Instance.CancelAllDialog();
        HideInvitation();
        LudoComponentCtr.CloseLudoProfilePage();
        LudoMessageCtrl.CloseKeyBoard();
        GameRoomMgr.HideConversation();
        Messenger.Broadcast(MsgType.LudoPlatformStart);
        OnBeginRotate.Invoke(round.TurnPlayerSeat);
        Platform.BeginRotate(round.TurnPlayerSeat, () => OnEndRotate.Invoke(round.TurnPlayerSeat),
            () => LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, round)));
    }

    /// <summary>However the dialog ends, nobody stays in a room that isn't theirs any more.</summary>
    void OnRoomKickedOutSelf()
    {
        LeaveAfterwards();
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_kickout_popup_title").SetPositiveTextKey(Known).SetDuration(DialogDuration).SetShowCancel(false).Show();
    }

    void LeaveAfterwards()
    {
        isBeginning = true;
        // Whatever was still asked here means nothing elsewhere.
        UIManager.Instance.CancelAllDialog();
        Room.Dispose();
        LudoMdu.GameRoomMgr.StopConference();
        Front.AfterFrames(1, () => Go(Node.LudoHomeNode));
    }

    void OnReceivedLiveRoomInvite(ChatMessage invited)
    {
        if (isBeginning || invited.Content is not { UserInfo: { } inviter, RoomId: { Length: > 0 } room } || room == Room.RoomId)
            return;
        var (here, owner) = (Room.RoomId, Owner);
        NativeManager.SendNativeService("FriendService", "isFriend", new Dictionary<string, string> { ["userId"] = inviter.Id })?.AddCallback(Front.Guard<JToken>(answer =>
        {
            if (isBeginning)
                return;
            int isFriend = (bool?)answer == true ? 1 : 0;
            Statistics.ViewCardInvitedAcceptGlobal(here, owner, inviter.Id, isFriend);
            string relation = isFriend == 1 ? "ludo_roompage_notice_content_invite_friend" : "ludo_roompage_notice_content_invite";
            LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipInvitedP0(inviter.Name, inviter.Profile, App.Common.Localization.LanguageManager.Instance.GetStringForKey(relation), Front.Guard(() =>
            {
                Statistics.ClickCardInvitedAcceptGlobal(here, owner, inviter.Id, isFriend);
                Ask("ludo_share_popup_invite_title", "ludo_share_popup_invite_coontent", "ludo_share_popup_invite_button_join", () =>
                {
                    ChangeRoom(room);
                    Statistics.ClickCardInvitedSecondAcceptGlobal(here, owner, inviter.Id, isFriend);
                });
            }));
        }), _ => { });
    }

    /// <summary>Nobody is called away from a round that begins, and its button leads nowhere from another page.</summary>
    static void HideInvitation() => UIManager.Instance.GetUI<LudoTipsPanel>(UIType.LudoTipsPanel).Alive()?.HideTipInvited();

    void ChangeRoom(string room) => LudoMdu.GameRoomMgr.QuitGameRoom(hasLeft =>
    {
        if (!hasLeft || !IsNodeActive())
            return;
        LudoMdu.Model.EnterLudoParams = new() { EnterType = 1, RoomId = room };
        Go(Node.LudoHomeNode);
    });

    public void OpenProfile(string uid)
    {
        if (DataManager.IsMe(uid))
        {
            LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
            return;
        }
        _currentSelectUid = uid;
        Track("others", uid);
        LudoMdu.CtrlGroup.LudoComponentCtr.OpenLudoProfilePage(uid);
    }

    public void OnClickBtnStart()
    {
        Start();
        Track("start");
    }

    public void OnClickBtnGo()
    {
        LudoMdu.GameRoomMgr.GameRoomPrepare(true);
        LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_roompage_hint_beready"));
        Track("ready");
    }

    public void OnClickBtnCancelReady()
    {
        LudoMdu.GameRoomMgr.GameRoomPrepare(false);
        LudoMdu.CtrlGroup.LudoTipsCtrl.HideTips();
        Track("unready");
    }

    public void OnClickTogMessage()
    {
        LudoMdu.GameRoomMgr.ShowConversation(false);
        Track("chat_history");
    }

    /// <param name="then">Whether one is heard now.</param>
    public void OnTogMicValueChanged(bool isOn, Action<bool> then)
    {
        LudoAuthorizationHelper.OpenMicrophone(LudoMdu, isOn, then);
        Track(isOn ? "mic" : "unmic");
    }

    void Start() => LudoMdu.GameRoomMgr.GameRoomStart(isComing =>
    {
        // After a round it begins as soon as the others are ready.
        if (isComing && IsNodeActive() && !isBeginning && Room.Members.Exists(m => m.Role == 0 && !m.IsPrepare))
            LudoMdu.CtrlGroup.LudoTipsCtrl.ShowTipP2(App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_roompage_match_hint_waiting"));
    });

    /// <summary>The host's own page lets one choose among friends.</summary>
    public void Invite() => ShareModule.SendMsgToNative(GlobalShareData.CreateLudoInvite(Room.RoomInfo?.ShareUrl, new AnalyticsContent { ["page"] = "PageRumbaloRoom" }, Front.Guard<JToken>(chosen =>
    {
        var friends = chosen["uids"]?.ToObject<List<string>>() ?? [];
        var groups = chosen["gids"]?.ToObject<List<string>>() ?? [];
        if (friends.Concat(groups).Any())
            LudoMdu.GameRoomMgr.FriendInvite(friends, groups);
    })));

    public void OnClickBtnClose()
    {
        if (!isBeginning)
            Ask("ludo_roompage_qutigame_popup_title_confirm", "ludo_roompage_qutigame_popup_content_room", "ludo_roompage_qutigame_popup_button_quit", () => LudoMdu.GameRoomMgr.QuitGameRoom(hasLeft =>
            {
                if (hasLeft && IsNodeActive())
                    Go(Node.LudoHomeNode);
            }));
    }
}
