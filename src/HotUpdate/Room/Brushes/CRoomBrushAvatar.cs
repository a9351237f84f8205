public class CRoomBrushAvatar(string uid) : RoomBaseComponent(uid);
