using KivoroFramework.RoomECS;

public class SPlimmoView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoData), nameof(CPlimmoView)];
}
