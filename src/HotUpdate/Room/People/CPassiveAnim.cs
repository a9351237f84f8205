public abstract class CPassiveAnim(string uid) : RoomBaseComponent(uid);
