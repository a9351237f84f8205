public class CRoomAvatarDefaultAnim(string uid) : CAbsRoomAnim(uid);
