public class CRoomPlimmoOutHome(string uid) : RoomBaseComponent(uid);
