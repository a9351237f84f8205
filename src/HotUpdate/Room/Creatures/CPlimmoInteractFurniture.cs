public class CPlimmoInteractFurniture(string uid) : RoomBaseComponent(uid);
