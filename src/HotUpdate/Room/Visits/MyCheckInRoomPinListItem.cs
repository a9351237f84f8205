/*
 * Fills the card of a room in which the user lives and, on a click, tracks it and opens the room
 * through RoomPinListItem.
 */
namespace KivoroFramework;

/// <summary>A room in which the user lives.</summary>
public class MyCheckInRoomPinListItem : RoomListItem
{
    const int Yes = 1;

    public Image ImgRoom;
    public Label TxtName;

    public void SetData(RoomData.PinRoomInfo room)
    {
        Bind(() => RoomPinListItem.Open(room, owner =>
            RoomGoFriendSpaceListPanel.ClickCard(RoomGoFriendSpaceListPanel.Card_my_occupancy_tab, trackKey, room.SpaceId, owner)));
        TxtName.Text = RoomPinListItem.NameOf(room);
        LoadPicture(room.ImageUrl, ImgRoom, picture => ImgRoom.Sprite = new(picture));
        // Both badges describe one person, so a room with two owners shows neither.
        bool isOnes = room.UserInfoList is { Count: 1 };
        Vip.SetActive(isOnes && room.vip_type == Yes);
        Bff.SetActive(isOnes && room.is_bff == Yes);
        FillButtonText(room.IsHasEnergy);
        FillFlowerList(room.flowers);
    }
}
