public class CShowOffAni(string uid) : CAbsRoomAnim(uid);
