/// <summary>Marks a creature.</summary>
public class CPlimmo(string uid) : RoomBaseComponent(uid);
