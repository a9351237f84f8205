public class CRoomLoadPlimmo(string uid) : RoomBaseComponent(uid);
