namespace KivoroFramework;

// In a friend's room: whose it is, and the way out.
public partial class RoomOperateStatePanel
{
    partial void Friend_OnAwake()
    {
        viewRef.FriendReturnBtn.OnClick.Add(() => FriendReturn());
        viewRef.FriendShareBtn.OnClick.Add(OnClickShareItem);
    }

    partial void InitFriendUI()
    {
        Show(false, viewRef.FriendPinBtn.SceneObject, viewRef.FriendUnpinBtn.SceneObject,
            viewRef.BtnFriendLike.SceneObject, viewRef.FriendInteractionBtn.SceneObject, viewRef.FriendCoupleSpaceLevel.SceneObject);
        viewRef.FriendRoomName.Text = Room.GetUserNameFromDynamic(Uid);
        if (Room.GetUserIconPath(Uid) is { Length: > 0 } portrait)
            LoadPicture(portrait, viewRef.FriendRoomIcon);
        Layout.Rebuild(viewRef.FriendMiddle.Rect);
    }

    partial void FriendReturn()
    {
        RoomMgr.Instance.QuitRoomDetaile(false);
        Close();
        if (Room.RoomSceneMsg?.cameraFovType == 0)
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
        else
            NAModuleMgr.Instance.PopModule(null);
    }
}
