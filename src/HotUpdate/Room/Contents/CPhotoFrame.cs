public class CPhotoFrame(string uid) : CFurniture(uid);
