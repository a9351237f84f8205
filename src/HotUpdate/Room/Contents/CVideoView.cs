/// <summary>
/// Adds nothing to RoomBaseComponent but a type of its own.
/// </summary>
public class CVideoView(string uid) : RoomBaseComponent(uid);
