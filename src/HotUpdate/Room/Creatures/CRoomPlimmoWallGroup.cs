public class CRoomPlimmoWallGroup(string uid) : RoomBaseComponent(uid);
