using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using App.KivoroFramework.Extension;
using Google.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameAiBotPadding;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfKickedOut;
using Kivoro.Liveroom.Protobuf.IMRoomGameStartRemind;
using Kivoro.Liveroom.Protobuf.IMRoomGameStatusChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUrgePrepare;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserDataChange;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserQuit;
using LiveRooms;
using Newtonsoft.Json.Linq;
using Ludo = Kivoro.Ludogame.Protobuf;
using Node = KivoroGame.LudoBusinessNodeType;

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
        LudoMdu.SoundCtrl.PlayLudoBgmTeamWaiting();
        LudoMdu.TransitionCtrl.PlayOpenAnim();
        var scene = Game.LudoWorld;
        HideHome();
        Platform = new(Front, scene.Place("PrepareRoot").Transform, scene, LudoMdu.Model.LudoEnvironmentInfo, LudoMdu.SoundCtrl, pose =>
            LudoMdu.GameRoomMgr.SyncUserData(Json.Write(new LudoUserData { CurrentAnimAssetId = pose })));
        Platform.Show(Room.Members);
        LudoMdu.GameDataSyncCtrl.Hear(Front, OnTold);
        var room = LudoMdu.GameRoomMgr;
        Front.Hear(room.OnReceivedChatMessage, said => Platform.ShowPlayerMessage(said.SenderUserId, said.Content?.MessageContent ?? ""));
        Front.Hear(room.OnReceivedLiveRoomInvite, OnReceivedLiveRoomInvite);
        Front.Hear(room.OnRoomOver, LeaveAfterwards);
        Front.Hear(MsgType.LudoPlatformClickPlayer, ((Callback<string>)OpenProfile).Throttle(ClickInterval));
        Front.OnEnd(LudoUserCtrl.CloseLudoProfilePage);
        Front.OnEnd(GameRoomMgr.HideConversation);
        Front.OnEnd(GameRoomMgr.CloseKeyBoard);
        Panel(UIType.LudoRoomPreparePanel);
        if (LudoMdu.Model.IsClickToInvite)
            Invite();
        LudoMdu.Model.IsClickToInvite = false;
    }

    void OnTold(IMessage told)
    {
        switch (told)
        {
            case IMRoomGameSelfJoinMsg or IMRoomGameStatusChangeMsg:
                Platform.Show(Room.Members);
                break;
            case IMRoomGameInfoSyncMsg { Code: not (int)Kivoro.Base.Protobuf.Code.ScSuccess }:
                UIManager.Instance.ShowMessageWithKey("ludo_message_game_toast_over");
                LeaveAfterwards();
                break;
            case IMRoomGameInfoSyncMsg:
                Platform.Show(Room.Members);
                break;
            case IMRoomGameUserJoinMsg:
                Platform.Show(Room.Members);
                LudoMdu.VolumeCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
                break;
            case IMRoomGameUserQuitMsg left:
                Platform.Show(Room.Members);
                if (left.QuitUid == _currentSelectUid)
                    LudoUserCtrl.CloseLudoProfilePage();
                break;
            case IMRoomGameUserDataChange changed:
                Platform.OnReceiveUserData(changed.Uid, changed.UserData);
                break;
            case IMRoomGameSelfKickedOutMsg:
                OnRoomKickedOutSelf();
                break;
            case IMRoomGameAiBotPaddingRemindMsg when Room.SelfMember is { Role: 1 }:
                Ask("ludo_roompage_popup_title_inviteai", "ludo_roompage_popup_content_inviteai", "global_operate_general_button_invite", LudoMdu.GameRoomMgr.AcceptRobot);
                break;
            case IMRoomGameStartRemindMsg when Room.SelfMember is { Role: 1 }:
                Ask("ludo_roompage_popup_title_start", "ludo_roompage_popup_content_start", "ludo_roompage_popup_button_start", OnClickBtnStart);
                break;
            case IMRoomGameUrgePrepare when Room.SelfMember is { Role: 0 }:
                UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_ready_popup_title").SetContentKey("ludo_roompage_ready_popup_content")
                    .SetPositiveTextKey(Known, false).SetDuration(DialogDuration).SetShowCancel(false).Show();
                break;
            case IMRoomGameUserBanMsg { BanState: true }:
                GameRoomMgr.CloseKeyBoard();
                UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
                break;
            case Ludo.IMNewRoundStart.Message round:
                OnGameStart(round);
                break;
            // Back after a while without a network, and they have begun.
            case Ludo.IMGameRoomInfo.Message { GameRoundResultInfo: null, PanoramicInfo: not null } running when Room.RoomInfo?.Status == LudoLiveRoomInfo.Playing && !isBeginning:
                isBeginning = true;
                LudoMdu.TransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, running));
                break;
        }
    }

    void Ask(string title, string content, string yes, Action agreed) => UIManager.Instance.CreateCommonDialog().SetTitleKey(title).SetContentKey(content)
        .SetPositiveTextKey(yes).SetNegativeTextKey(Think).SetShowCancel(false).SetPositiveCallBack(Front.Guard(agreed)).Show();

    void OnGameStart(Ludo.IMNewRoundStart.Message round)
    {
        // The same round comes once more when everybody has chosen what they take along.
        if (isBeginning)
            return;
        isBeginning = true;
        UIManager.Instance.CancelAllDialog();
        LudoUserCtrl.CloseLudoProfilePage();
        GameRoomMgr.CloseKeyBoard();
        GameRoomMgr.HideConversation();
        Messenger.Broadcast(MsgType.LudoPlatformStart);
        OnBeginRotate.Invoke(round.TurnPlayerSeat);
        Platform.BeginRotate(round.TurnPlayerSeat, () => OnEndRotate.Invoke(round.TurnPlayerSeat),
            () => LudoMdu.TransitionCtrl.PlayCloseAnim(Front, () => Go(Node.LudoGamePlayingNode, round)));
    }

    /// <summary>However the dialog ends, nobody stays in a room that isn't theirs any more.</summary>
    void OnRoomKickedOutSelf()
    {
        LeaveAfterwards();
        UIManager.Instance.CreateCommonDialog().SetTitleKey("ludo_roompage_kickout_popup_title").SetPositiveTextKey(Known, false).SetDuration(DialogDuration).SetShowCancel(false).Show();
    }

    void LeaveAfterwards()
    {
        isBeginning = true;
        Room.Dispose();
        LudoMdu.GameRoomMgr.StopConference();
        Front.AfterFrames(1, () => Go(Node.LudoHomeNode));
    }

    void OnReceivedLiveRoomInvite(ChatMessage invited)
    {
        if (isBeginning || invited.Content is not { UserInfo: { } inviter, RoomId: { Length: > 0 } room } || room == Room.RoomId)
            return;
        NativeManager.SendNativeService("FriendService", "isFriend", new Dictionary<string, string> { ["userId"] = inviter.Id })?.AddCallback(Front.Guard<JToken>(answer =>
        {
            string relation = (bool?)answer == true ? "ludo_roompage_notice_content_invite_friend" : "ludo_roompage_notice_content_invite";
            LudoMdu.TipsCtrl.ShowTipInvitedP0(inviter.Name, inviter.Profile, App.Common.Localization.LanguageManager.Instance.GetStringForKey(relation), Front.Guard(() =>
                Ask("ludo_share_popup_invite_title", "ludo_share_popup_invite_coontent", "ludo_share_popup_invite_button_join", () => ChangeRoom(room))));
        }), _ => { });
    }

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
            LudoMdu.VolumeCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
            return;
        }
        _currentSelectUid = uid;
        LudoMdu.UserCtrl.OpenLudoProfilePage(uid);
    }

    public void OnClickBtnStart() => LudoMdu.GameRoomMgr.GameRoomStart(isComing =>
    {
        // After a round it begins as soon as the others are ready.
        if (isComing && IsNodeActive() && !isBeginning && Room.Members.Exists(m => m.Role == 0 && !m.IsPrepare))
            LudoMdu.TipsCtrl.ShowTipP2(App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_roompage_match_hint_waiting"));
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
