public class CRoomBrushSpace(string uid) : RoomBrushComponent(uid);
