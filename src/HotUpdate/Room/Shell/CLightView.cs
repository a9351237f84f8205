public class CLightView(string uid) : RoomBaseComponent(uid)
{
    public string AssetId;
}
