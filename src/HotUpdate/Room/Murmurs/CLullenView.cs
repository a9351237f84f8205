public class CLullenView(string uid) : RoomBaseComponent(uid);
