/// <summary>The pictures of a wall of photos, and its title.</summary>
public class CPhotoWallData(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Null until the server has answered.</summary>
    public PhotoWallInfo photoWallInfo;

    /// <summary>They are to be fetched, for the first time or anew.</summary>
    public bool isRefresh = true;

    public override bool IsRefresh() => isRefresh;
    public override bool IsComplete() => photoWallInfo != null;
}
