public class CTempWallFloorView(string uid) : RoomBaseComponent(uid);
