public class CWeatherStickView(string uid, string assetId) : RoomBaseComponent(uid)
{
    public string AssetId { get; } = assetId;
}
