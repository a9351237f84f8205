public class CRoomBrushAvatar(string uid) : RoomBrushComponent(uid);
