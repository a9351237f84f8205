/// <summary>
/// Passes its uid to RoomBaseComponent and adds nothing of its own.
/// </summary>
public class CNoteBoardView(string uid) : RoomBaseComponent(uid);
