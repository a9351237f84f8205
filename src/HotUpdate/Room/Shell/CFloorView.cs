public class CFloorView(string assetId, string uid) : COtherObjView(assetId, uid)
{
    public virtual void InitOwnSpaceInfo() { }
    public virtual void UpdateMatColor() { }
    public virtual void InitFloor() { }
    public virtual void PlaceWallObj() { }
}
