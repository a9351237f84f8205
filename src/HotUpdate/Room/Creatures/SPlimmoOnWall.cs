using KivoroFramework.RoomECS;

public class SPlimmoOnWall(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoOnWall), nameof(CPlimmoView), nameof(CPlimmoAnim)];
}
