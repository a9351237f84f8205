using System;
using System.Collections.Generic;
using App.Common.Localization;
using Google.Protobuf;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Ludogame.Protobuf.Common;
using KivoroFramework;
using Like = Kivoro.Ludogame.Protobuf.IMGameResultPlayerLike;
using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>How it went, and on to the next one.</summary>
public partial class LudoGameSettlementNode : LudoBaseBusinessNode
{
    /// <summary>Seconds until one may try something else.</summary>
    const float Patience = 15;

    LudoSettlementStage stage;
    List<string> epicMomentPathList = [];
    Lifetime taking, returning;

    /// <summary>Into the next round or home: the first of the two counts.</summary>
    bool isLeaving;

    public override Node NodeType => Node.LudoGameSettlementNode;

    /// <summary>Somebody else likes a player, or doesn't any more.</summary>
    public Action<string, int, bool> OnReceivedLikeEvent { get; set; }

    /// <summary>What a player and the user think of each other has changed.</summary>
    public Action<int, bool> OnLikeEachOther { get; set; }

    /// <summary>The avatars come in, and the cards with them.</summary>
    public Action DoInvokeUIAnim { get; set; }

    public Action OnSnapShotEpicMomentFinish { get; set; }

    /// <summary>The pictures are there.</summary>
    public bool IsOpenEpicReady { get; private set; }

    LudoLiveRoomInfo Room => LudoMdu.Model.LudoLiveRoomInfo;

    GameRoomMgr Rooms => LudoMdu.GameRoomMgr;

    string Owner => Room.HomeOwnerMember?.Uid;

    public override void OnCreate()
    {
        base.OnCreate();
        ReadResult();
        // One has seen how it ended.
        LudoMdu.CtrlGroup.LudoRecoveryCtrl.GetCachedGameInfo();
    }

    protected override void Show()
    {
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmEndScene();
        // There is no button for the microphone here.
        Rooms.StopConference();
        HideHome();
        if (GameRoundResultInfo == null)
        {
            Front.AfterFrames(1, Pop);
            return;
        }
        FillLikeLists();
        // Here people are looked at as closely as where they dress.
        Front.Pair(static () => Tune(LogicMoudleType.fitting_room), static () => Tune(LogicMoudleType.rumbalo_prepare));
        Panel(UIType.LudoGameSettlementPanel);
        stage = new(Front, LudoMdu.SceneMgr.SettlementRoot.Transform, Game.LudoWorld, this) { Entering = () => DoInvokeUIAnim?.Invoke() };
        LudoBusinessTrackHelper.ShowGameSettlementPanel(RoomTurnInfo?.RoomId, RoomTurnInfo?.RoundId, Owner);
        HearRoom();
    }

    static void Tune(LogicMoudleType page) => Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, page);

    void HearRoom()
    {
        var sync = LudoMdu.CtrlGroup.GameDataSyncCtrl;
        Front.Hear(sync.OnReceivedLikeEventAction, OnReceivedLikeEventAction);
        Front.Hear(Rooms.OnUserFollow, who => OnReceiveFollowEventAction(who.Uid, who.Name));
        // Back in a room that one had left.
        Front.Hear(Rooms.OnSelfJoinRoom, _OnSelfJoinRoom);
        Front.Hear(Rooms.OnRoomGameInfoSync, _OnRoomGameInfoSync);
        Front.Hear(sync.OnGameStartAction, round => PlayNext("Message", round));
        // Back after a while without a network, and they have begun the next one.
        Front.Hear(sync.OnReceivedGameRoomInfoAction, running =>
        {
            if (running is { GameRoundResultInfo: null, PanoramicInfo: not null } && Room.RoomInfo?.Status == (int)LudoRoomPrepareNode.RoomStatus.Start)
                PlayNext("GameRoomInfo", running);
        });
        Front.Hear(Rooms.OnRoomOver, Room.Dispose);
        Front.Hear(Rooms.OnRoomKickedOutSelf, _ =>
        {
            Room.Dispose();
            UIManager.Instance.ShowMessageWithKey("ludo_roompage_kickout_popup_title");
        });
        // The owner wants another round.
        Front.Hear(Rooms.OnRoomUrgePrepare, _ => UIManager.Instance.ShowMessageWithKey("ludo_roompage_ready_popup_title"));
    }

    void PlayNext(string kind, IMessage round)
    {
        if (isLeaving)
            return;
        isLeaving = true;
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayCloseAnim(Front, () => Push(Node.LudoGamePlayingNode, new BusinessNodeIntent().PutExtra(kind, round)));
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    void Track(string action, string friend = null) => LudoBusinessTrackHelper.ClickGameSettlementBtn(RoomTurnInfo?.RoomId, RoomTurnInfo?.RoundId, Owner, action, friend);

    public void ShowCardRoot(bool show) => stage?.ShowCardRoot(show);

    public void TrackClickTipBtn() => Track("game_title");

    /// <param name="callback">Whether it has arrived.</param>
    public void SendLikeOtherState(string uid, bool isLike, Action<bool> callback)
    {
        LudoMdu.Net.Like(RoomTurnInfo, uid, isLike, callback);
        Track("like", uid);
    }

    void OnReceivedLikeEventAction(Like.Message told)
    {
        // One's own is shown when it has arrived.
        if (DataManager.IsMe(told.Uid))
            return;
        bool isLike = told.LikeMode == (int)LikeMode.Like;
        if (IndexOf(told.BeLikeUid) is > 0 and var liked)
            OnReceivedLikeEvent?.Invoke(told.Uid, liked, isLike);
        if (DataManager.IsMe(told.BeLikeUid))
        {
            if (isLike)
            {
                _likeMeList.Add(told.Uid);
                UIManager.Instance.ShowMessage(Text("ludo_resultpage_toast_like").Replace("%s", TextLooks.Plain(GetUserNameByUid(told.Uid))));
            }
            else
            {
                _likeMeList.Remove(told.Uid);
            }
        }
        if (IndexOf(told.Uid) is > 0 and var fan)
            OnLikeEachOther?.Invoke(fan, IsLikeEachOther(fan));
    }

    /// <param name="callback">Whether it has arrived.</param>
    public void SendFollowOtherState(string uid, Action<bool> callback)
    {
        Rooms.FollowUser(uid, callback);
        Track("follow", uid);
    }

    static void OnReceiveFollowEventAction(string userId, string nickname)
    {
        if (!DataManager.IsMe(userId))
            UIManager.Instance.ShowMessage(Text("backend_message_push_relationship_followed").Replace("%s", TextLooks.Plain(nickname)));
    }

    /// <summary>Pictures of the great moments; the next time they are there at once.</summary>
    public void StartSnapShotEpicMoment()
    {
        var mine = Front.Instead(ref taking);
        mine.Play(async () =>
        {
            epicMomentPathList = await LudoSnapshotMgr.Take(mine, ToMessage(), LudoMdu.Model.LudoEnvironmentInfo);
            if (mine.HasEnded)
                return;
            IsOpenEpicReady = epicMomentPathList.Count > 0;
            OnSnapShotEpicMomentFinish?.Invoke();
        });
    }

    public void StopSnapShotEpicMoment()
    {
        taking?.End();
        IsOpenEpicReady = false;
    }

    public void OpenEpicMoment()
    {
        if (epicMomentPathList.Count > 0)
            OpenNAEpicMomentPage(epicMomentPathList);
        else
            UIManager.Instance.ShowMessageWithKey("ludo_resultpage_toast_nomoments");
        Track("highlights", "null");
    }

    void OpenNAEpicMomentPage(List<string> paths) => NativeUtil.OpenWonderfulMomentsPage(
        paths, EpicMomentTypes, new() { ["room_id"] = RoomTurnInfo?.RoomId, ["homeowner_user_id"] = Owner, ["round_id"] = RoomTurnInfo?.RoundId });

    /// <summary>With the same people, by one tap: whoever isn't ready is asked to be. Only the owner begins; anybody else is ready, and waits with the others.</summary>
    /// <param name="then">Whether it will begin.</param>
    public void PlayAgain(Action<bool> then)
    {
        if (Room.RoomInfo == null)
            BackHomePage();
        else if (Room.SelfMember is { Role: 0 })
        {
            Rooms.GameRoomPrepare(true);
            BackToLudoHome();
        }
        else
        {
            Rooms.GameRoomStart(then);
        }
    }

    /// <summary>Where the others are.</summary>
    public void BackToLudoHome()
    {
        if (isLeaving)
            return;
        Track("back_RumbaloHome");
        if (Room.RoomInfo != null)
        {
            GoToRoom();
            return;
        }
        // One has only come to see how it ended.
        var waiting = LudoMdu.CtrlGroup.LudoCommonWaitingCtrl;
        var asked = Front.Instead(ref returning);
        asked.Pair(waiting.ShowWaiting, waiting.HideWaiting);
        asked.After(Patience, asked.End);
        Rooms.JoinGameRoomWithError(RoomTurnInfo.RoomId, answer =>
        {
            if (answer.IsGood)
                return;
            asked.End();
            ShowWhyNot(answer.IsUnknown ? default : (Code)(int)answer.Error.code);
        });
    }

    void ShowWhyNot(Code code)
    {
        if (code == Code.ApiRoomStatusNotExist)
            UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK, "ludo_message_game_toast_over", "", Front.Guard(() => Push(Node.LudoHomeNode, null)), null, "ludo_resultpage_button_backtohomepage", "");
        else
            UIManager.Instance.ShowMessageWithKey(code switch
            {
                Code.ApiRoomStatusFull => "ludo_message_game_toast_full",
                Code.ApiRoomStatusMatching or Code.ApiRoomStatusGameStarted => "ludo_message_game_toast_ing",
                _ => "global_toast_network_popup_error",
            });
    }

    void _OnSelfJoinRoom(IMRoomGameSelfJoinMsg joined) => Rooms.StartGroupConversation(() => returning?.End());

    /// <summary>The phone has entered the room's conversation.</summary>
    void _OnRoomGameInfoSync(IMRoomGameInfoSyncMsg told)
    {
        GameRoomMgr.StopGroupInTimer();
        if (told.Code != (int)Code.ScSuccess)
            UIManager.Instance.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        else if (!isLeaving && told.InfoData.RoomInfo.Status != (int)LudoRoomPrepareNode.RoomStatus.Start && Room.SelfMember != null)
            Front.AfterFrames(1, GoToRoom);
    }

    void GoToRoom() => Push(Node.LudoRoomPrepareNode, new BusinessNodeIntent().PutExtra(LudoGameConst.IsClickToInviteBtn, false));

    public void BackHomePage()
    {
        if (isLeaving)
            return;
        ClosePanel();
        Track("back_Rumbalo");
    }

    /// <summary>Home, and out of the room.</summary>
    public void ClosePanel()
    {
        isLeaving = true;
        // Whoever only came to see how it ended may be a member still, and the others would wait for them.
        if ((Room.RoomInfo != null ? Room.RoomId : RoomTurnInfo?.RoomId) is { Length: > 0 } room)
            Rooms.LeaveGameRoom(room);
        Push(Node.LudoHomeNode, null);
    }
}
