using KivoroFramework.RoomECS;

public class SPlimmoPlaceOnFloor(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoPlaceOnFloor), nameof(CPlimmoView), nameof(CPlimmoData)];
}
