public class CDownFloorView(string uid) : RoomBaseComponent(uid);
