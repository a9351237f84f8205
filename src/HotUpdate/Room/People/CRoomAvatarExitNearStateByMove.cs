public class CRoomAvatarExitNearStateByMove(string uid) : RoomBaseComponent(uid);
