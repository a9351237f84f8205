public class CFlowerAnim(string uid) : RoomBaseComponent(uid);
