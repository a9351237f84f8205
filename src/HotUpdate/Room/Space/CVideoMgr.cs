/// <summary>
/// Adds no state or behaviour of its own to RoomBaseComponent.
/// </summary>
public class CVideoMgr(string uid) : RoomBaseComponent(uid);
