public class CPersistentAnim(string uid) : CAbsRoomAnim(uid);
