using System;
using System.Linq;
using ImageRCResource = WebImagePool.ImageRCResource;
using User = App.Data.Models.RoomData.UserInfoList;

namespace KivoroFramework;

/// <summary>A room that leads to a friend, or to two.</summary>
public class RoomPinListItem : UIItemViewRef<APP.RoomPinListItemRef>
{
    const int LongestName = 33, Yes = 1, Couple = (int)App.RoomType.CoupleRoom, InFullWindow = 1;

    [Runtime] RoomData.PinRoomInfo _pinRoomInfo;
    [Runtime] ImageRCResource _imageResource;

    public void SetData(RoomData.PinRoomInfo room)
    {
        _pinRoomInfo = room;
        viewRef.BtnItem.OnClick.Add(OnClickItem);
        viewRef.TxtName.Text = NameOf(room);
        if (string.IsNullOrEmpty(room.ImageUrl))
            return;
        var picture = _imageResource = ImageCache.Instance.LoadWebRCImage(room.ImageUrl, viewRef.ImgRoom.Rect.Rect.Size);
        picture.completed += () =>
        {
            if (this != null && picture.Result != null)
                viewRef.ImgRoom.Sprite = new(picture.Result);
        };
    }

    public static string NameOf(RoomData.PinRoomInfo room) => room.UserInfoList switch
    {
        [var first, var second, ..] => $"{RoomHelper.TrimText(Called(first), LongestName)} & {RoomHelper.TrimText(Called(second), LongestName)}",
        [var one] => Called(one),
        _ => "",
    };

    static string Called(User user) => string.IsNullOrEmpty(user.NoteName) ? user.NickName : user.NoteName;

    static bool AreFriends(User user) => user is { FollowStatus: Yes, FollowedStatus: Yes };

    void OnClickItem()
    {
        switch (_pinRoomInfo?.UserInfoList)
        {
            case [var first, var second, ..]:
                if ((first.IsBlocked == Yes ? first : second.IsBlocked == Yes ? second : first.IsPrivate == Yes && second.IsPrivate == Yes ? first : null) is { } shut)
                    NativeUtil.OpenProfilePage(shut.Userid, true, "");
                else
                    GoToTheCoupleSpace(first, second);
                break;
            case [var owner] when owner.IsBlocked != Yes && (owner.IsPrivate != Yes || AreFriends(owner)):
                Enter(_pinRoomInfo.SpaceId);
                break;
            case [_]:
                NativeUtil.OpenProfilePage(_pinRoomInfo.SpaceId, true, "");
                break;
        }
    }

    /// <summary>Through the door of the one who shows the room; else of whoever the user is closer to.</summary>
    void GoToTheCoupleSpace(User first, User second)
    {
        string[] showing = [.. (_pinRoomInfo.ShowSpaceType ?? []).Where(s => s.Value == Couple).Select(s => s.Key)];
        Enter(showing.Length == 1 ? showing[0] : Closer(first, second).Userid);
    }

    static User Closer(User first, User second)
    {
        var (a, b) = (AreFriends(first), AreFriends(second));
        if (!a && !b)
        {
            if (first.IsPrivate == Yes != (second.IsPrivate == Yes))
                return first.IsPrivate == Yes ? second : first;
            (a, b) = (first.FollowStatus == Yes, second.FollowStatus == Yes);
        }
        return a != b ? a ? first : second : Random.Shared.Next(2) == 0 ? first : second;
    }

    void Enter(string userId) => NAModuleMgr.Instance.RelpaceModule("PersonalSpaceScene", new EnterRoomSceneMsg
    {
        userId = userId, cameraFovType = InFullWindow, targetSpaceId = _pinRoomInfo.SpaceId,
    });

    void OnDestroy() => _imageResource?.Dispose();
}
