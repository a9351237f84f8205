public class CRoomBrushProps(string uid) : RoomBaseComponent(uid);
