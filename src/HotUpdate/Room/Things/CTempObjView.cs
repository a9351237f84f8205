public class CTempObjView(string uid) : RoomBaseComponent(uid);
