public class CGridShadow(string uid) : RoomBaseComponent(uid);
