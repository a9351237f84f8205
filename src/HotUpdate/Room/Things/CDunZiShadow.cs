public class CDunZiShadow(string uid) : RoomBaseComponent(uid);
