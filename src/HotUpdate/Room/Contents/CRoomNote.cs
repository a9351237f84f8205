public class CRoomNote(string uid) : RoomBaseComponent(uid);
