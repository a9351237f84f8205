public class CPlimmoView(string uid) : RoomBaseComponent(uid);
