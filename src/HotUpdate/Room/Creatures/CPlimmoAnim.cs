public class CPlimmoAnim(string uid) : RoomBaseComponent(uid);
