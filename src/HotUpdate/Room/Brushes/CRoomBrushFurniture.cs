public class CRoomBrushFurniture(string uid) : RoomBaseComponent(uid);
