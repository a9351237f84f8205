public class CPlimmoPlaceOnFloor(string uid) : RoomBaseComponent(uid);
