public class CFurnitureTransform(string uid) : RoomBaseComponent(uid)
{
    public virtual void SetFurnitureInfo() { }
}
