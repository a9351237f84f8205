public class CPlimmoData(string uid) : RoomBaseComponent(uid);
