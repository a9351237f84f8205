/// <summary>
/// A component that adds nothing to RoomBaseComponent but its own type.
/// </summary>
public class CWeatherStick(string uid) : RoomBaseComponent(uid);
