public class CGardenSlot(string uid) : RoomBaseComponent(uid);
