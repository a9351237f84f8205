/*
 * Runs the waiting room's time in front. Show starts the platform, hears the room's events and
 * opens the panel, and registers on Front how these end. The members come from LudoMdu.Model, and
 * UpdatePlayerInfoOnPlatform brings the figures in line with them when somebody comes or goes or
 * the room is synced. When the room itself is lost, LeaveAfterwards sets isLeaving, disposes the
 * room's information and pops the node a frame later.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.KivoroFramework.Extension;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameInfoSync;
using Kivoro.Liveroom.Protobuf.IMRoomGameSelfJoin;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserQuit;
using Node = KivoroGame.LudoBusinessNodeType;
using PlayerId = KivoroGame.LudoPlatformMgr.PlayerId;

namespace KivoroGame;

/// <summary>The room before a round: friends are invited and come, everybody chooses a pose, and the owner begins.</summary>
public partial class LudoRoomPrepareNode : LudoBaseBusinessNode
{
    /// <summary>What a room is doing.</summary>
    public enum RoomStatus { Start, Preparing, Matching, Locking }

    const int ClickInterval = 500;

    /// <summary>
    /// Who stands on the platform, by seat. It has to change together with Platform.AddPlayer and
    /// RemovePlayer, or the next comparison with the members goes wrong.
    /// </summary>
    readonly Dictionary<int, LudoPlatformMgr.PlayerInfo> _ludoPlatformCache = [];

    /// <summary>
    /// Whose profile was opened last, so that the page can close when they quit. Closing the page
    /// doesn't empty it; the next Show does.
    /// </summary>
    string _currentSelectUid = "";

    /// <summary>Into a round, or out of the room.</summary>
    bool isLeaving;

    public override Node NodeType => Node.LudoRoomPrepareNode;

    /// <summary>The platform chooses who begins; then it has chosen. Both tell the seat.</summary>
    public Signal<int> OnBeginRotate { get; } = new();

    public Signal<int> OnEndRotate { get; } = new();

    public LudoLiveRoomInfo CurrentLudoLiveRoomInfo => LudoMdu.Model.LudoLiveRoomInfo;
    /// <summary>
    /// Without room information the room counts as Preparing. The number is cast as it comes, so
    /// the order of the enum matters: 0 is Start, 1 Preparing, 2 Matching, 3 Locking.
    /// </summary>
    public RoomStatus CurrentRoomStatus => (RoomStatus)(CurrentLudoLiveRoomInfo.RoomInfo?.Status ?? (int)RoomStatus.Preparing);
    public List<MemberProxy> CurrentMembers => CurrentLudoLiveRoomInfo.Members;

    GameRoomMgr Rooms => LudoMdu.GameRoomMgr;

    LudoPlatformMgr Platform => LudoMdu.LudoPlatformMgr;

    /// <summary>
    /// Null when no member is the owner; it is only used for statistics here.
    /// </summary>
    string Owner => CurrentLudoLiveRoomInfo.HomeOwnerMember?.Uid;

    protected override void Show()
    {
        LudoMdu.CtrlGroup.SoundCtrl.PlayLudoBgmTeamWaiting();
        LudoMdu.CtrlGroup.LudoTransitionCtrl.PlayOpenAnim();
        HideHome();
        _currentSelectUid = "";
        Front.Pair(() => Platform.Start(new LudoPlatformMgr.StartParam(LudoMdu.SceneMgr.PrepareRoot, Game.LudoWorld, LudoMdu)), () => Platform.Destroy(true));
        // Goes with the platform's end: a cache that outlived it would keep the same people from
        // being added next time.
        Front.OnEnd(_ludoPlatformCache.Clear);
        // Only after the platform has started, since it adds players to it. The cache is empty at
        // this point, so all members are added.
        UpdatePlayerInfoOnPlatform();
        HearRoom();
        Rooms.UpdateConference();
        // Throttled, so that quick taps on a figure don't open the profile or vibrate again and
        // again.
        Front.Hear(MsgType.LudoPlatformClickPlayer, ((Callback<string>)OnLudoPlatformClickPlayer).Throttle(ClickInterval));
        // These were not opened through Panel, so they need endings of their own, or they would
        // stay over the next node.
        Front.OnEnd(LudoComponentCtr.CloseLudoProfilePage);
        Front.OnEnd(HideGroupConversation);
        Front.OnEnd(LudoMessageCtrl.CloseKeyBoard);
        Front.OnEnd(HideInvitation);
        // After the node, which changes the room's picture first.
        Panel(UIType.LudoRoomPreparePanel);
        // No intent, or one without this extra, means false.
        if (Intent?.GetExtraWithDefault(LudoGameConst.IsClickToInviteBtn, false) == true)
            Invite();
    }

    void HearRoom()
    {
        Front.Hear(Rooms.OnSelfJoinRoom, OnSelfJoinAction);
        Front.Hear(Rooms.OnReceivedChatMessage, OnReceivedChatMessage);
        Front.Hear(Rooms.OnReceivedLiveRoomInvite, OnReceivedLiveRoomInvite);
        Front.Hear(Rooms.OnRemindAddAiBot, _ => OnRemindAddAiBot());
        Front.Hear(Rooms.OnRoomUrgePrepare, _ => OnRoomUrgePrepare());
        Front.Hear(Rooms.OnRoomKickedOutSelf, _ => OnRoomKickedOutSelf());
        Front.Hear(Rooms.OnRemindStartGame, _ => OnRemindStartGame());
        Front.Hear(Rooms.OnUserJoinRoom, OnUserJoinAction);
        Front.Hear(Rooms.OnGroupInAck, OnGroupInAckAction);
        Front.Hear(Rooms.OnUserQuitRoom, OnUserQuitAction);
        Front.Hear(Rooms.OnRoomGameInfoSync, OnRoomGameInfoSyncAction);
        Front.Hear(Rooms.OnWarningUserBan, OnWarningUserBanAction);
        Front.Hear(Rooms.OnRoomOver, () => LeaveAfterwards());
        Front.Hear(LudoMdu.CtrlGroup.GameDataSyncCtrl.OnOtherUserQuitRoom, OnOtherUserQuitAction);
        Front.Hear(LudoMdu.CtrlGroup.GameDataSyncCtrl.OnGameStartAction, OnGameStart);
    }

    /// <summary>Who stands there is who is in the room. Whoever keeps their seat isn't touched.</summary>
    public void UpdatePlayerInfoOnPlatform()
    {
        // The copy is needed because the loop removes from the dictionary. Seat and uid must both
        // match: if seat 2 passes from A to B, A is removed here and B added below; whoever moves
        // from seat 1 to 3 is removed and added anew.
        foreach (var (seat, shown) in _ludoPlatformCache.ToList())
            if (!CurrentMembers.Exists(m => m.Player.PlayerSeats == seat && m.Uid == shown.Uid))
            {
                _ludoPlatformCache.Remove(seat);
                Platform.RemovePlayer(shown.PlayerId);
            }
        // After the removal, because a seat still in the cache is skipped and its new player would
        // not appear.
        foreach (var member in CurrentMembers)
            if (!_ludoPlatformCache.ContainsKey(member.Player.PlayerSeats))
            {
                var player = InfoOf(member);
                _ludoPlatformCache.Add(member.Player.PlayerSeats, player);
                Platform.AddPlayer(player);
            }
    }

    static LudoPlatformMgr.PlayerInfo InfoOf(MemberProxy member)
    {
        var user = member.UserInfo;
        // An effect counts only with State 1; one that isn't in the list gives false.
        bool Has(string effect) => user.EffectStacks.FirstOrDefault(one => one.Name == effect) is { State: 1 };
        return new((PlayerId)member.Player.PlayerSeats, member.Uid, null, CompressUtility.GetEquipments(user.DressDataGzip, member.Uid), user.NickName, user.IsBot, Has("frozen"), Has("glitch"));
    }

    void OnSelfJoinAction(IMRoomGameSelfJoinMsg joined) => UpdatePlayerInfoOnPlatform();

    void OnUserJoinAction(IMRoomGameUserJoinMsg joined)
    {
        UpdatePlayerInfoOnPlatform();
        LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
    }

    void OnRoomGameInfoSyncAction(IMRoomGameInfoSyncMsg told)
    {
        // Any code but success is taken as the end of the room.
        if (told.Code == (int)Code.ScSuccess)
            UpdatePlayerInfoOnPlatform();
        else
            LeaveAfterwards("ludo_message_game_toast_over");
    }

    /// <summary>
    /// This one takes the figure away; OnUserQuitAction hears another signal and only sees to the
    /// profile page.
    /// </summary>
    void OnOtherUserQuitAction(MemberProxy left) => UpdatePlayerInfoOnPlatform();

    void OnUserQuitAction(IMRoomGameUserQuitMsg left)
    {
        if (left.QuitUid == _currentSelectUid)
            LudoComponentCtr.CloseLudoProfilePage();
    }

    void OnLudoPlatformClickPlayer(string uid)
    {
        // A tap on somebody who is no longer among the members does nothing.
        if (!CurrentLudoLiveRoomInfo.TryGetMemberByUid(uid, out var member))
            return;
        // Oneself gets a vibration instead of a profile page, and isn't remembered as selected.
        if (member.IsMe)
        {
            LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
            return;
        }
        _currentSelectUid = uid;
        LudoMdu.CtrlGroup.LudoComponentCtr.OpenLudoProfilePage(uid);
        Track("others", uid);
    }

    static void HideGroupConversation() => GameRoomMgr.HideConversation();

    /// <summary>Nobody is called away from a round that begins, and its button leads nowhere from another page.</summary>
    static void HideInvitation() => UIManager.Instance.GetUI<LudoTipsPanel>(UIType.LudoTipsPanel).Alive()?.HideTipInvited();

    /// <summary>Nobody stays in a room that isn't theirs any more, or goes into its round.</summary>
    /// <param name="why">Null when it has been said.</param>
    void LeaveAfterwards(string why = null)
    {
        // Set first, because the node stays for another frame and must not take up an invitation
        // or a new round in it.
        isLeaving = true;
        // Whatever was still asked here means nothing elsewhere.
        UIManager.Instance.CancelAllDialog();
        if (why != null)
            UIManager.Instance.ShowMessageWithKey(why);
        CurrentLudoLiveRoomInfo.Dispose();
        Rooms.StopConference();
        // Not at once, so that the handler that called this can finish on a node that is still
        // there, as OnRoomKickedOutSelf does with its dialog.
        Front.AfterFrames(1, Pop);
    }
}
