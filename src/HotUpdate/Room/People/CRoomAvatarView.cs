public class CRoomAvatarView(string uid) : RoomBaseComponent(uid);
