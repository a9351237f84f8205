public class CFlower(string uid) : RoomBaseComponent(uid);
