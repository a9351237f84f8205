public class CWallView(string assetId, string uid) : CFloorView(assetId, uid)
{
    public virtual void InitLeftWall() { }
    public virtual void InitRightWall() { }
}
