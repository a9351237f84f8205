public class CRoomBrushPhotoWall(string uid) : RoomBrushComponent(uid);
