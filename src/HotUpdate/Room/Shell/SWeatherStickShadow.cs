using KivoroFramework.RoomECS;

public class SWeatherStickShadow(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CWeatherStickShadow)];
}
