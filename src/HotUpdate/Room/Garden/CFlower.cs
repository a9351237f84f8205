/// <summary>Marks an entity as a flower.</summary>
public class CFlower(string uid) : RoomBaseComponent(uid);
