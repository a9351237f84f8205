public class CBrushFlower(string uid) : RoomBaseComponent(uid);
