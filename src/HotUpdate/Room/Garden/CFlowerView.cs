public class CFlowerView(string uid) : RoomBaseComponent(uid);
