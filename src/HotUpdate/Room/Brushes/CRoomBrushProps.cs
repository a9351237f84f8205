public class CRoomBrushProps(string uid) : RoomBrushComponent(uid);
