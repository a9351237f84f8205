public class CFurnitureHighlight(string uid) : RoomBaseComponent(uid);
