public class COutRoomFurnitureColor(string uid) : RoomBaseComponent(uid);
