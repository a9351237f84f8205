public class CFlowerDragBrush(string uid) : RoomBaseComponent(uid);
