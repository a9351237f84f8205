public class CRoomChat(string uid) : RoomBaseComponent(uid);
