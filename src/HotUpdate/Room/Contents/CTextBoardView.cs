public class CTextBoardView(string uid) : RoomBaseComponent(uid);
