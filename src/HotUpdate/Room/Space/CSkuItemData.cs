public class CSkuItemData(string uid) : RoomBaseComponent(uid);
