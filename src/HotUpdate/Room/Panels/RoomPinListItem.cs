/*
 * Fills an entry for a pinned room and decides where a tap on it leads. SetData keeps the room for
 * the click handler and starts loading the picture, which OnDestroy disposes of. Open is static
 * and needs no entry: from the one or two people behind the room it either replaces the module
 * with their space or opens a profile instead.
 */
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

    /// <summary>
    /// Run it once per item, as the list does right after creating one: another call would add the
    /// click handler again.
    /// </summary>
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
            // The picture may arrive after the entry is destroyed.
            if (this != null && picture.Result != null)
                viewRef.ImgRoom.Sprite = new(picture.Result);
        };
    }

    /// <summary>
    /// A missing or empty list matches neither pattern and gives an empty name. The limit of 33
    /// applies to either name of a pair, not to a single one.
    /// </summary>
    public static string NameOf(RoomData.PinRoomInfo room) => room.UserInfoList switch
    {
        [var first, var second, ..] => $"{RoomHelper.TrimText(Called(first), LongestName)} & {RoomHelper.TrimText(Called(second), LongestName)}",
        [var one] => Called(one),
        _ => "",
    };

    static string Called(User user) => string.IsNullOrEmpty(user.NoteName) ? user.NickName : user.NoteName;

    static bool AreFriends(User user) => user is { FollowStatus: Yes, FollowedStatus: Yes };

    void OnClickItem() => Open(_pinRoomInfo);

    /// <summary>Goes there, or shows who doesn't let one in. Tells the owner of a room of one's own before.</summary>
    public static void Open(RoomData.PinRoomInfo room, Action<string> entering = null)
    {
        switch (room?.UserInfoList)
        {
            case [var first, var second, ..]:
                // A block by either counts before privacy. Privacy shuts the room when both are
                // private; with one private person shut stays null and the way is open.
                if ((first.IsBlocked == Yes ? first : second.IsBlocked == Yes ? second : first.IsPrivate == Yes && second.IsPrivate == Yes ? first : null) is { } shut)
                    NativeUtil.OpenProfilePage(shut.Userid, true, "");
                else
                    GoToTheCoupleSpace(room, first, second);
                break;
            // SpaceId doubles as the owner's user id here. A private owner still lets in somebody
            // with both follow states set; an owner who fails the test gets the case below.
            case [var owner] when owner.IsBlocked != Yes && (owner.IsPrivate != Yes || AreFriends(owner)):
                entering?.Invoke(room.SpaceId);
                Enter(room, room.SpaceId);
                break;
            case [_]:
                NativeUtil.OpenProfilePage(room.SpaceId, true, "");
                break;
        }
    }

    /// <summary>Through the door of the one who shows the room; else of whoever the user is closer to.</summary>
    static void GoToTheCoupleSpace(RoomData.PinRoomInfo room, User first, User second)
    {
        // Exactly one person showing the couple room decides; with none or two, Closer does.
        string[] showing = [.. (room.ShowSpaceType ?? []).Where(s => s.Value == Couple).Select(s => s.Key)];
        Enter(room, showing.Length == 1 ? showing[0] : Closer(first, second).Userid);
    }

    /// <summary>
    /// A mutual follow wins, then not being private, then FollowStatus alone; a tie is drawn by
    /// lot. If neither is a mutual friend, both are open and FollowStatus is 1 for the second
    /// alone, (a, b) is (false, true) and the second is taken.
    /// </summary>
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

    static void Enter(RoomData.PinRoomInfo room, string userId) => NAModuleMgr.Instance.RelpaceModule("PersonalSpaceScene", new EnterRoomSceneMsg
    {
        userId = userId, cameraFovType = InFullWindow, targetSpaceId = room.SpaceId,
    });

    void OnDestroy() => _imageResource?.Dispose();
}
