public class CBackgroundMusicView(string uid) : RoomBaseComponent(uid);
