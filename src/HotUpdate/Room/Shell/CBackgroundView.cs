public class CBackgroundView(string assetId, string uid) : COtherObjView(assetId, uid)
{
    public virtual void UpdateMatColor() { }
}
