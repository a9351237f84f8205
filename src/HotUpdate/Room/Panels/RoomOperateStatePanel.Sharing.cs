using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// A picture of the room for friends, on a card that says whose it is.
public partial class RoomOperateStatePanel
{
    const string ScreenshotTaken = "UserDidTakeScreenshotNotification";

    bool isSharing;
    string _roomShareLink = "";

    void GetRoomSharingLink() => NetManager.Instance.RoomNet.GetRoomSharingLink(Room.SpaceId, (success, link) =>
    {
        if (success)
            _roomShareLink = link;
    }, Uid);

    /// <summary>Whoever keeps a picture of their room may want to show it.</summary>
    void OnScreenshotNotification(JToken body)
    {
        if (IsMeRoom && UIManager.Instance.curUI == this)
            OnClickShareItem();
    }

    void OnClickShareItem()
    {
        if (isSharing || !AccountPermissionHelper.Instance.IsValid(true))
            return;
        if (IsMeRoom)
            Track("share_card");
        Show(false, viewRef.SelfCard.SceneObject);
        if (_roomShareLink == "")
            GetRoomSharingLink();
        isSharing = true;
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.RoomShare,
            ImageRequest.CreateRoomShare(DataManager.GetMyName() + Room.SpaceId), picture =>
        {
            isSharing = false;
            if (this == null)
                return;
            if (string.IsNullOrEmpty(picture?.ServerImagePath))
                Toast("global_toast_network_popup_error");
            else
                SnapshotShareSendNative(picture.ServerImagePath);
        });
    }

    void SnapshotShareSendNative(string picturePath)
    {
        // Whoever has gone on to decorating, or left, wants it no more.
        if (Machine?.CurState is not (BaseRoomStateMachine.StateType.WaitInputOperateState
            or BaseRoomStateMachine.StateType.RoomGuestEditorState))
            return;
        string[] owners = IsCoupleRoom
            ? [.. (Room.GetRoomInfo<RoomInfoNew>()?.GetRoomOwnerUserIds() ?? []).Take(2).Select(Room.GetUserNickNameFromDynamic)]
            : [IsMeRoom ? DataManager.GetMyName() : Room.GetUserNickNameFromDynamic(Uid)];
        var from = IsMeRoom ? ShareEnum.PreviousPage.PageMySpace : ShareEnum.PreviousPage.PageFriendSpace;
        ShareModule.SendMsgToNative(GlobalShareData.CreateRoomShare(
            picturePath, Uid, owners.ElementAtOrDefault(0) ?? "", _roomShareLink, from, IsCoupleRoom, Room.SpaceId,
            owners.ElementAtOrDefault(1) ?? ""));
    }
}
