/// <summary>What shows one model and is no furniture.</summary>
public class COtherObjView(string assetId, string uid) : RoomBaseComponent(uid)
{
    public string AssetId { get; } = assetId;
}
