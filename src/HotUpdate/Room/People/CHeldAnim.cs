public class CHeldAnim(string uid) : RoomBaseComponent(uid);
