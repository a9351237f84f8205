public class CRoomGrid(string uid) : RoomBaseComponent(uid);
