using KivoroFramework.RoomECS;

public class SPlimmoData(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoData)];
}
