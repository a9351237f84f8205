public class CRoomBrushOrnament(string uid) : RoomBaseComponent(uid);
