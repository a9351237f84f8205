/// <summary>
/// Adds nothing to its base; SRoomProperty names it as its component type.
/// </summary>
public class CRoomProperty(string uid) : RoomBaseComponent(uid);
