public class CClickProp(string uid) : RoomBaseComponent(uid);
