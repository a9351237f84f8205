public class CFlowerFertilizer(string uid) : RoomBaseComponent(uid);
