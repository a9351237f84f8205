public class CRoomSlotView(string uid) : RoomBaseComponent(uid);
