public class CStateAnim(string uid) : CAbsRoomAnim(uid);
