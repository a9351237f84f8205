/// <summary>
/// Gives its uid to RoomBaseComponent and adds nothing of its own.
/// </summary>
public class CPhotoWallData(string uid) : RoomBaseComponent(uid);
