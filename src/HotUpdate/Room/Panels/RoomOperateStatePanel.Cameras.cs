/*
 * Fits the room's buttons and cards to what the camera does. SetCameraStateUI switches between the
 * near and the normal view and fills the card from Room.CurSelectUserId; SetAvatarCardPos then
 * puts the card at that avatar's place on the screen. Other handlers turn taps and the height of
 * the phone app's chat into camera messages. A tap on the empty room takes away one layer at a
 * time, and with none left it clears the screen.
 */
using System.Numerics;
using static BaseRoomStateMachine;

namespace KivoroFramework;

// The card over an avatar that the camera is near, and the view without any buttons.
public partial class RoomOperateStatePanel
{
    const int HourSeconds = 3600;
    const string ChatService = "FieldChatService";

    readonly Vector2 avatarCardOfset = new(0, -50);

    static string Me => DataManager.GetMyUid();

    /// <summary>
    /// Null as soon as the world, the view or its living object is missing; card placing and camera
    /// focus then do nothing.
    /// </summary>
    static Transform AvatarOf(string userId) => World?.GetCRoomAvatarView(userId, Room.SpaceId)?.Go.Alive()?.Transform;

    void SetCameraStateUI()
    {
        var data = World?.GetCRoomData(Room.SpaceId);
        bool isNear = Machine?.CurState == StateType.RoomNearCameraState, isHere = Room.RoomIsOnStageByUid(Me);
        string user = isNear ? Room.CurSelectUserId : "";
        Show(isNear, viewRef.CloseNearCamBtn.SceneObject, viewRef.AvatarCardRoot);
        // Leads the camera to one's own avatar, so it needs that avatar on stage and goes away
        // when the camera is already near it.
        Show(isHere && (!isNear || user != Me), viewRef.FocusSelfBtn.SceneObject);
        _canSetPosition = isNear;
        // Away from the avatars this is an empty string, which takes back the earlier selection.
        if (data != null)
            data.SelectAvatarUserId = user;
        if (!isNear)
            return;
        // Only hidden here: leaving the near view doesn't show them again in this method.
        Show(false, viewRef.Friend, viewRef.Self, viewRef.MiddleLeftArea, viewRef.VisitRoot);
        // The nickname from the loaded user info comes first; the dynamic name stands in when the
        // user or the nickname is missing.
        string nickname = user != null && Room.AllAssetUserInfo.TryGetValue(user, out var known) ? known.user_info?.true_nickname : null;
        SetFriendNameIcon(user, nickname ?? Room.GetUserNameFromDynamic(user), Room.GetUserIconPath(user), Room.GetUserIsVip(user));
    }

    void SetFriendNameIcon(string uid, string userName, string iconPath, bool isVip)
    {
        viewRef.TxtName.Text = userName;
        AdjustTextLayout(viewRef.TxtName, 322);
        Show(isVip, viewRef.VipIcon.SceneObject);
        var status = Room.GetRoomUserInfoByUid(uid)?.online_status;
        // Null is sorted out beforehand, because GetOnlineStatusText logs it as an error.
        string online = status == null ? null : GetOnlineStatusText(status);
        Show(online != null, viewRef.OnlineState);
        // The icon is for status 1 only; a user who was here lately gets the text alone.
        Show(status?.status == 1, viewRef.OnlineIcon);
        viewRef.TxtOnlineState.Text = online ?? "";
        LoadPicture(iconPath, viewRef.HeadPortrait);
    }

    void SetAvatarCardPos()
    {
        var camera = MainCamera;
        if (camera == null || string.IsNullOrEmpty(Room.CurSelectUserId) || AvatarOf(Room.CurSelectUserId) is not { } avatar)
            return;
        // Asked before placing, so that an avatar out of view hides the card instead of dragging
        // it off the screen.
        bool isSeen = IsPositionInCameraView(camera, avatar.Position);
        Show(isSeen, viewRef.AvatarCardRoot);
        if (!isSeen)
            return;
        var place = camera.WorldToScreen(avatar.Position);
        if (viewRef.AvatarCardRoot.Rect.ScreenToLocal(new(place.X, place.Y), out var local))
            viewRef.AvatarCardBg.LocalPosition = new(local + avatarCardOfset, 0);
    }

    /// <summary>
    /// Viewport places run from 0 to 1 over the screen, and Z is the distance before the camera.
    /// (0.5, 0.5, -3) would be in the middle, but lies behind the camera and fails by Z.
    /// </summary>
    public static bool IsPositionInCameraView(Camera camera, Vector3 position) =>
        camera.WorldToViewport(position) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };

    /// <summary>Cut off when it is too long.</summary>
    public static void AdjustTextLayout(Label text, float maxWidth)
    {
        if (text.Get<LayoutElement>() is not { } element)
            return;
        // With a limit of 322, a text 400 wide is held at 322 and ends in an ellipsis; one 300
        // wide keeps its own width, as the element is switched off.
        bool isLong = text.PreferredWidth > maxWidth;
        text.Wrap = !isLong;
        text.Overflow = isLong ? TextOverflow.Ellipsis : TextOverflow.Overflow;
        element.Enabled = isLong;
        if (isLong)
            element.PreferredWidth = maxWidth;
    }

    public static string GetOnlineStatusText(OnLineState state)
    {
        switch (state)
        {
            case null:
                YLog.Error("OnlineStatus is null");
                return null;
            case { status: 1 }:
                return Text("message_chat_privatechat_online_status_now");
            case { status: 0, timestamp: > 0 }:
                // Both sides are in seconds: 3600 seconds ago still counts as recent, 3601 no
                // longer does.
                bool isRecent = Time.Clock.GetUtcNow().ToUnixTimeSeconds() - state.timestamp <= HourSeconds;
                return Text(isRecent ? "message_chat_privatechat_online_status_1h" : "message_chat_privatechat_online_status_today");
            // Status 0 without a timestamp, or an unknown status: null makes the caller hide the
            // online state.
            default:
                return null;
        }
    }

    static void OnClickCLoseNearCamBtn() => RoomTool.LeaveNear();

    void OnClickAvatarCardBgBtn()
    {
        if (Room.CurSelectUserId != Me)
            NativeUtil.OpenProfilePage(Room.CurSelectUserId, true, "");
    }

    void OnClickVipIcon()
    {
        string page = IsMeRoom ? "PageSpaceDetailMyself" : "PageSpaceDetailFriend";
        // Asks about the user who taps, not the one on the card; that decides which form of the
        // VIP page opens.
        bool isVip = Room.GetUserIsVip(Me);
        BusinessTrackHelper.ClickWidget(
            new BusinessTrackHelper.Builder().SetPage(page).SetCard("vip_icon").SetParam("user_is_vip", isVip ? "1" : "-1"));
        NativeUtil.OpenVipPage("badge", isVip ? "full" : "popup", page);
    }

    void OnClickFocusSelfBtn()
    {
        RoomBusinessTrackHelper.ClickFocusSelf();
        // Set before the near view is asked for, since SetCameraStateUI takes the card's user from
        // here.
        Room.CurSelectUserId = Me;
        UIManager.Instance.ShowUI(UIType.RoomFurniturePanel, Me);
        UIManager.Instance.ShowUI(UIType.RoomPlayerPanel, Me, 0);
        Messenger.Broadcast(MsgType.ChangeRoomNearCameraState, true, AvatarOf(Me));
    }

    // While the phone app's actions cover the lower part, the camera shows the user's avatar above them.
    void OnNAChatComponentChanged(float height)
    {
        float share = height / Screen.Height;
        // What is said stands there.
        Show(share < 0.2f, viewRef.MiddleLeftArea);
        // The height sent falls as the cover grows: a share of 0.2 gives 0.8 * 20 * 0.94 - 13 =
        // 2.04, and 0.5 gives 0.5 * 20 * 0.85 - 13 = -4.5. Below a fifth of the screen it goes
        // back to 0.
        if (share < 0.2f)
            ExitCameraFocusMySelf();
        else
            EnterCameraFocusMySelf((1 - share) * 20 * (1 - 0.3f * share) - 13);
    }

    void EnterCameraFocusMySelf(float uiHeight)
    {
        // Without the camera component or one's own avatar the height isn't sent either.
        if (MainCamera.Alive()?.Get<RoomCameraComponent>() is not { } camera || AvatarOf(Me) is not { } avatar)
            return;
        camera.FocusOnAvatar(avatar, true);
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, uiHeight);
    }

    void ExitCameraFocusMySelf() => Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);

    void HideActionPanel()
    {
        Show(true, viewRef.MiddleLeftArea);
        NativeManager.SendNativeService(ChatService, "interactiveList",
            new { field_chat_id = Room.CurChatRoomGroupID, showInteractive = false });
        ExitCameraFocusMySelf();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
    }

    void OnRoomClickEmpty()
    {
        // The order counts: subject group, card, near camera, then the clear screen. Each step
        // returns, so one tap undoes one thing.
        if (viewRef.SelfSubjectGroup.ActiveSelf)
        {
            FoldSubject();
            return;
        }
        if (viewRef.SelfCard.SceneObject.ActiveSelf)
        {
            Show(false, viewRef.SelfCard.SceneObject);
            return;
        }
        if (RoomTool.IsNear())
        {
            RoomTool.LeaveNear();
            return;
        }
        // Keeps a further tap from opening a second clear screen, or one while the user is
        // leaving.
        if (UIManager.Instance.GetUI(UIType.RoomClearScreenPanel) != null || IsLeaving)
            return;
        Net.ClearScreen(true);
        HideInScreen();
        UIManager.Instance.ShowUI(UIType.RoomClearScreenPanel, new RoomClearScreenPanelParams
        {
            RoomName = (IsMeRoom ? viewRef.SelfRoomName : viewRef.FriendRoomName).Text, IsDark = IsDark, IsMeRoom = IsMeRoom, Uid = Uid,
            CloseAction = () => { },
        });
    }

    void BackFromClearScreen() => ShowInScreen();

    /// <summary>Where effects over the room begin.</summary>
    void SetRoomUpperPos()
    {
        if (Room.RoomInfo?.GetSpaceInfos() is not { Count: > 0 } spaces || MainCamera == null)
            return;
        // Starts inside out, so that the first space sets both corners.
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var space in spaces)
        {
            var corner = new Vector2(space.Position.x, space.Position.z);
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        }
        // Four position steps make one world unit: positions 0 and 8 have their middle at 4, which
        // is 1 in the world.
        var middle = (min + max) / 2 * 0.25f;
        var place = MainCamera.WorldToScreen(new(middle.X, 4, middle.Y));
        if (((RectTransform)UIManager.Instance.UICanvas.Transform).ScreenToLocal(new(place.X, place.Y), out var local))
            Room.RoomUpperPos = new(local, 0);
    }
}
