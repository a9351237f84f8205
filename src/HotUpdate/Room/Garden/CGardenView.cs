public class CGardenView(string uid) : RoomBaseComponent(uid);
