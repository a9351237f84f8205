public class CRoomBrushPhotoWall(string uid) : RoomBaseComponent(uid);
