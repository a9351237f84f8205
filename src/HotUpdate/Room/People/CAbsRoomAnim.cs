public abstract class CAbsRoomAnim(string uid) : RoomBaseComponent(uid);
