using KivoroFramework.RoomECS;

public class SPlimmoROV(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoAgent), nameof(CPlimmoView), nameof(CPlimmoData)];
}
