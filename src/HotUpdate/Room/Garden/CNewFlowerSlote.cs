public class CNewFlowerSlote(string uid) : RoomBaseComponent(uid);
