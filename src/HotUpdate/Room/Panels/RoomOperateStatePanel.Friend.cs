/*
 * Handles a visit to a room that isn't the user's own: its title, the buttons to ask for or end
 * living there, and the way out. Friend_OnAwake connects buttons and messages, InitFriendUI fills
 * the view, and Friend_OnClose reports how long the visit took. Asking and ending both go through
 * a confirmation and a server request; SetMate then writes the new state into the room data, and
 * SetFriendPinState reads it from there to choose the button.
 */
using System;
using App;
using static BusinessTrackHelper;

namespace KivoroFramework;

// In a friend's room: whose it is, a way to live there, and the way out.
public partial class RoomOperateStatePanel
{
    const string FriendPage = "PageFriendSpace";

    /// <summary>Whether the user lives here: not, yes, or has asked for it.</summary>
    const int NoMate = 0, Mate = 1, HasAsked = 2;

    long _friendStartTime;

    void Friend_OnAwake()
    {
        Guest_OnAwake();
        viewRef.FriendReturnBtn.OnClick.Add(OnClickFriendReturnBtn);
        viewRef.FriendShareBtn.OnClick.Add(OnClickShareItem);
        viewRef.FriendPinBtn.OnClick.Add(OnClickFriendPinBtn);
        viewRef.FriendUnpinBtn.OnClick.Add(OnClickFriendUnpinBtn);
        Life.Hear(MsgType.RefreshRoomFriendUI, RefreshFriendUI);
        Life.Hear<string, int>(MsgType.RoommateStatusChange, FriendRoommateStatusChange);
        _friendStartTime = TimeUtility.GetTimeStamp();
    }

    void Friend_OnClose()
    {
        // In one's own room there was no visit to report.
        if (!IsMeRoom)
            ShowFriendPageTime(TimeUtility.GetTimeStamp() - _friendStartTime);
    }

    static void ShowFriendPageTime(long duration) => PageTime(new Builder().SetPage(FriendPage).SetDurationTime(duration));

    void InitFriendUI()
    {
        // Both go first, because SetFriendPinState returns early for a public room or an unknown
        // state and would leave them as they were.
        Show(false, viewRef.FriendPinBtn.SceneObject, viewRef.FriendUnpinBtn.SceneObject);
        ShowGuestButtons();
        SetFriendRoomNameTxt();
        SetFriendPinState();
    }

    void SetFriendRoomNameTxt()
    {
        Show(!IsCoupleRoom && !RoomType.IsPublic(), viewRef.FriendRoomIcon.SceneObject);
        Show(IsCoupleRoom, viewRef.FriendCoupleSpaceLevel.SceneObject);
        // The kinds of room without the icon get a wider left edge, 30 or 32 instead of 9.
        if (viewRef.FriendMiddle.Get<HorizontalLayout>() is { } line)
            line.Padding = line.Padding with { Left = RoomType.IsPublic() ? 30 : IsCoupleRoom ? 32 : 9 };
        if (RoomType.IsPublic())
            viewRef.FriendRoomName.Text = Room.PersonalRoomData?.OwnedSpaceInfo?.SpaceName ?? "";
        else if (IsCoupleRoom)
            SetCoupleTitle();
        else
            viewRef.FriendRoomName.Text = Room.GetUserNameFromDynamic(Uid);
        string badge = Room.PersonalRoomData?.SpaceLevelInfo?.SpaceLevelIcon;
        // The level badge goes before the user's picture; a couple room, or an empty path, loads
        // nothing here.
        if (!IsCoupleRoom && (string.IsNullOrEmpty(badge) ? Room.GetUserIconPath(Uid) : badge) is { Length: > 0 } sign)
            LoadPicture(sign, viewRef.FriendRoomIcon);
        // Comes last, as name, icon and padding all change the width of the line.
        Layout.Rebuild(viewRef.FriendMiddle.Rect);
    }

    void RefreshFriendUI() => SetFriendPinState();

    static UserAvatarInfo MyAvatar => Room.PersonalRoomData?.RoomInfo?.FindUserAvatarInfo(DataManager.GetMyUid());

    void SetFriendPinState()
    {
        // The avatar in the room is asked first, then the off-stage list. If neither knows the
        // user, the state is null and the buttons stay untouched.
        if (this == null || IsMeRoom || RoomType.IsPublic() || (MyAvatar?.IsRoommate ?? Room.GetRoomOffStageInfo(DataManager.GetMyUid())?.IsRoommate) is not { } state)
            return;
        // State 2, HasAsked, fits neither line, so both buttons are hidden while the request waits
        // for the owner.
        Show(state == NoMate, viewRef.FriendPinBtn.SceneObject);
        Show(state == Mate, viewRef.FriendUnpinBtn.SceneObject);
    }

    void FriendRoommateStatusChange(string uid, int isRoommate)
    {
        // The state is read from Room again, not taken from isRoommate, so Room has to be up to
        // date before this message is sent.
        if (DataManager.IsMe(uid))
            SetFriendPinState();
    }

    void OnClickFriendPinBtn()
    {
        // Kept from the moment of the tap, so that the late answer can be compared with the room
        // then open.
        string space = Room.SpaceId;
        ClickWidget(new Builder().SetPage(FriendPage).SetCard("pin_card").SetParam("space_id", space));
        if (DataManager.GetMyAvatarInfo() is not { } me)
        {
            YLog.Error("DataManager.GetMyAvatarInfo() is null!!!!");
            return;
        }
        // A suspended account gets the toast before any dialog or request.
        if (me.accountState == AccountState.Suspended)
        {
            Toast("global_security_toast_mineaccout_frozen");
            return;
        }
        Ask("mine_kzone_apply_popup_title", "mine_kzone_apply_popup_content", "mine_kzone_apply_popup_button_apply", () =>
        {
            ClickDialog(new Builder().SetPage(FriendPage).SetCard("apply_occupancy_card").SetActionID("apply").SetParam("space_id", space));
            // Success means only that the request was sent, hence HasAsked and not Mate.
            Net.UserRoommatePostStare(space, success => SetMate(space, success, HasAsked, "global_share_chat_toast_send"));
        });
    }

    void OnClickFriendUnpinBtn()
    {
        string space = Room.SpaceId;
        ClickWidget(new Builder().SetPage(FriendPage).SetCard("unpin_card").SetParam("space_id", space));
        Ask("mine_kzone_removepopup_title", "mine_kzone_removepopup_content", "mine_kzone_removepopup_remove_button", () =>
        {
            ClickDialog(new Builder().SetPage(FriendPage).SetCard("relieve_chum_card").SetActionID("relieve")
                .SetParam("space_id", space).SetParam("friend_id", Uid));
            Net.FriendRoommatePostCancleStare(space, success => SetMate(space, success, NoMate));
        });
    }

    static void Ask(string title, string content, string yes, Action confirmed) => UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2,
        CommonConfirmPanel2.PanelType.OK_CANCEL, title, content, confirmed, null, yes, "global_popupbutton_general_center_think");

    /// <summary>Only the owner's yes makes a room-mate: until then nothing can be asked or ended.</summary>
    void SetMate(string space, bool success, int state, string toast = null)
    {
        // An answer for a room the user has left meanwhile is dropped; otherwise it would mark
        // them in the next one.
        if (!success || Room.SpaceId != space)
            return;
        // The same order as in SetFriendPinState, so that the state is written where it will be
        // read.
        if (MyAvatar is { } avatar)
            avatar.IsRoommate = state;
        else if (Room.GetRoomOffStageInfo(DataManager.GetMyUid()) is { } watcher)
            watcher.IsRoommate = state;
        if (toast != null)
            Toast(toast);
        SetFriendPinState();
    }

    void OnClickFriendReturnBtn()
    {
        // Passes over a tap that comes too soon after opening.
        if (Time.Now - _openTime < TapRest)
            return;
        RoomMgr.Instance.QuitRoomDetaile(false);
        Close();
        // Missing scene data isn't equal to 0, so it pops the module as other camera types do.
        if (Room.RoomSceneMsg?.cameraFovType == 0)
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
        else
            NAModuleMgr.Instance.PopModule(null);
    }
}
