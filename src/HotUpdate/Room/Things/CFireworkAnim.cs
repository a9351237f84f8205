public class CFireworkAnim(string uid) : RoomBaseComponent(uid)
{
    public string FireWorkAssetID;
}
