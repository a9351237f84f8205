/// <summary>Which picture of a wall is next, and when the last one came.</summary>
public class CPhotoWallPlay(string uid) : RoomBaseComponent(uid)
{
    public int CurrentIndex = -1;
    public double LastTime;

    /// <summary>Pictures in a row that couldn't be had.</summary>
    public int Failures;

    /// <summary>When the last one couldn't be had.</summary>
    public double FailedAt;

    /// <summary>Whose pictures it turns through.</summary>
    public PhotoWallInfo Shown;
}
