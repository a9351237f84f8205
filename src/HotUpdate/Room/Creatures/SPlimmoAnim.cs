using KivoroFramework.RoomECS;

public class SPlimmoAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoAnim), nameof(CPlimmoView), nameof(CPlimmoData)];
}
