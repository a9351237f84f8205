public class CPhotoBoardView(string uid) : RoomBaseComponent(uid);
