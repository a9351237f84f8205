public class CKeyworldBubble(string uid) : CAbsRoomAnim(uid);
