/// <summary>
/// Only passes its uid on to RoomBaseComponent, without members of its own.
/// </summary>
public class CPhotoWallPlay(string uid) : RoomBaseComponent(uid);
