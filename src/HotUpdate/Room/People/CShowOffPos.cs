public class CShowOffPos(string uid) : CAbsRoomAnim(uid);
