public class CPlimmo(string uid) : RoomBaseComponent(uid);
