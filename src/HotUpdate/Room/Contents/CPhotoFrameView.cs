public class CPhotoFrameView(string uid) : RoomBaseComponent(uid);
