public class CRoomLullen(string uid) : RoomBaseComponent(uid);
