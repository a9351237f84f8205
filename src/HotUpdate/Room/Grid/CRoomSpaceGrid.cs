public class CRoomSpaceGrid(string uid) : RoomBaseComponent(uid);
