public class CWindowMgr(string uid) : RoomBaseComponent(uid);
