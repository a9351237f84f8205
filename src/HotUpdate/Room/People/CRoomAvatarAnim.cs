public class CRoomAvatarAnim(string uid) : RoomBaseComponent(uid);
