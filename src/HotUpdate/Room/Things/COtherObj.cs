/// <summary>
/// Adds nothing to RoomBaseComponent but a component type of its own.
/// </summary>
public class COtherObj(string uid) : RoomBaseComponent(uid);
