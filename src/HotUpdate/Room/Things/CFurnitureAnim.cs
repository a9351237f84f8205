public class CFurnitureAnim(string uid) : RoomBaseComponent(uid);
