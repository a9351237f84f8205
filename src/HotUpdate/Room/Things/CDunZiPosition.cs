public class CDunZiPosition(string uid) : RoomBaseComponent(uid);
