public class CRoomBrushOrnament(string uid) : RoomBrushComponent(uid);
