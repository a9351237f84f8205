/*
 * Makes a picture of the room, or takes an earlier one again, and hands it to the phone app with
 * the owners' names and the room's link. A tap on the share item or an owner's screenshot leads to
 * SelfShareBtn. SelfShare then either sends the known picture at once, or asks for the user's
 * profile and has OpenShareTask make a new one. isSharing is set during both waits, so a second
 * start does nothing meanwhile.
 */
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// A picture of the room for friends, on a card that says whose it is.
public partial class RoomOperateStatePanel
{
    const string ScreenshotTaken = "UserDidTakeScreenshotNotification";

    const float ShareRest = 0.3f;

    /// <summary>How many shares took a new picture since the start, or since the room was last saved.</summary>
    public static int ClickShareBtnTime;

    bool isSharing;
    /// <summary>
    /// Far enough back for the very first tap to pass the rest of 0.3 seconds.
    /// </summary>
    double _lastShareClickTime = -10;
    string _roomShareLink = "";
    Lifetime linkAsked;

    void GetRoomSharingLink() => Net.GetRoomSharingLink(Life.Instead(ref linkAsked), Room.SpaceId, (success, link) =>
    {
        if (success)
            _roomShareLink = link;
    }, Uid);

    /// <summary>Whoever keeps a picture of their room may want to show it.</summary>
    void OnScreenshotNotification(JToken body)
    {
        if (IsMeRoom && UIManager.Instance.curUI == this)
            SelfShareBtn();
    }

    void OnClickShareItem()
    {
        if (Time.Now - _lastShareClickTime < ShareRest)
            return;
        _lastShareClickTime = Time.Now;
        if (IsMeRoom)
            OnClickSelfShareItem();
        else
            OnClickFriendShareItem(Room.SpaceId);
        if (Room.RoomExtraData is { NoNeedOperateGuide: false })
            Room.SetNoOperateGuide();
        SelfShareBtn();
    }

    static void OnClickSelfShareItem() => Track("share_card");

    void SelfShareBtn()
    {
        if (!isSharing && AccountPermissionHelper.Instance.IsValid(true))
            SelfShare();
    }

    void SelfShare()
    {
        Show(false, viewRef.SelfCard.SceneObject);
        if (_roomShareLink == "")
            GetRoomSharingLink();
        // An earlier picture serves until the count is back at 0 or no copy is found; this way
        // needs neither the profile nor a new picture.
        if (ClickShareBtnTime > 0 && RoomShareHelper.CopyOfPicture() is { } known)
        {
            SnapshotShareSendNative(known);
            return;
        }
        ClickShareBtnTime++;
        isSharing = true;
        Life.Ask<ShareEntity>("user/user/info/profile", new { userid = Me }, answer =>
        {
            isSharing = false;
            if (!answer.IsGood)
                Toast("global_toast_network_popup_error");
            else if (answer.Value.audit_nickname is { Length: > 0 } name)
            {
                DataManager.GetMyModel().audit_nickname = name;
                OpenShareTask();
            }
        });
    }

    void OpenShareTask()
    {
        isSharing = true;
        RoomShareHelper.OpenShareTask(picture =>
        {
            isSharing = false;
            // The task may outlive the panel; its picture is then dropped.
            if (this == null)
                return;
            if (picture == null)
                Toast("global_toast_network_popup_error");
            else
                SnapshotShareSendNative(picture);
        });
    }

    /// <summary>
    /// Reached at once or after a wait, so the state is looked at here, just before sending. No
    /// machine counts as having left.
    /// </summary>
    void SnapshotShareSendNative(string picturePath)
    {
        // Whoever has gone on to decorating, or left, wants it no more.
        if (Machine?.CurState is not (BaseRoomStateMachine.StateType.WaitInputOperateState
            or BaseRoomStateMachine.StateType.RoomGuestEditorState))
            return;
        // A couple gives up to two names, any other room one. Where a name is missing, an empty
        // text goes out in its place.
        string[] owners = IsCoupleRoom
            ? [.. (Room.GetRoomInfo<RoomInfoNew>()?.GetRoomOwnerUserIds() ?? []).Take(2).Select(Room.GetUserNickNameFromDynamic)]
            : [IsMeRoom ? DataManager.GetMyName() : Room.GetUserNickNameFromDynamic(Uid)];
        var from = IsMeRoom ? ShareEnum.PreviousPage.PageMySpace : ShareEnum.PreviousPage.PageFriendSpace;
        ShareModule.SendMsgToNative(GlobalShareData.CreateRoomShare(
            picturePath, Uid, owners.ElementAtOrDefault(0) ?? "", _roomShareLink, from, IsCoupleRoom, Room.SpaceId,
            owners.ElementAtOrDefault(1) ?? ""));
    }
}
