using KivoroFramework.RoomECS;

public class SWeatherStickView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CWeatherStickView), nameof(CWeatherStickShadow)];
}
