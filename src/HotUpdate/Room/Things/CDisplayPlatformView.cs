public class CDisplayPlatformView(string uid) : RoomBaseComponent(uid);
