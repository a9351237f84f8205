public class CPlimmoOnWall(string uid) : RoomBaseComponent(uid);
