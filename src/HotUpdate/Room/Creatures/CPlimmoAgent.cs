public class CPlimmoAgent(string uid) : RoomBaseComponent(uid);
