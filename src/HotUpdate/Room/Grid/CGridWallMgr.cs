public class CGridWallMgr(string uid) : RoomBaseComponent(uid);
