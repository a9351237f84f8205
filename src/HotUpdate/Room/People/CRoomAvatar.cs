/// <summary>
/// Adds nothing to RoomBaseComponent but a type of its own.
/// </summary>
public class CRoomAvatar(string uid) : RoomBaseComponent(uid);
