public class CFireworkAnim(string uid) : RoomBaseComponent(uid);
