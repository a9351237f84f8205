public class CAvatarTransform(string uid) : RoomBaseComponent(uid);
