public class CRoomBrushHeldItem(string uid) : RoomBaseComponent(uid);
