public class CFlowerTransform(string uid) : RoomBaseComponent(uid)
{
    public bool IsInit;
}
