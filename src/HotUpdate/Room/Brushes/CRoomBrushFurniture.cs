public class CRoomBrushFurniture(string uid) : RoomBrushComponent(uid);
