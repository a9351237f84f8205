public class CRoomBrushHeldItem(string uid) : RoomBrushComponent(uid);
