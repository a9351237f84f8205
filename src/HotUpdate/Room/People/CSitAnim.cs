public class CSitAnim(string uid) : CAbsRoomAnim(uid);
