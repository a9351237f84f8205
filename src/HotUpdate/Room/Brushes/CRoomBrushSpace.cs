public class CRoomBrushSpace(string uid) : RoomBaseComponent(uid);
