/// <summary>
/// Has no members of its own; the uid goes to RoomBaseComponent.
/// </summary>
public class CPhotoWallView(string uid) : RoomBaseComponent(uid);
