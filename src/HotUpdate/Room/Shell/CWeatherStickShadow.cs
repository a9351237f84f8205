public class CWeatherStickShadow(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Laid out for the model that is there.</summary>
    public bool IsInit { get; set; }

    public override bool IsComplete() => false;
}
