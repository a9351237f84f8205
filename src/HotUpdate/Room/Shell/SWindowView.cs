using KivoroFramework.RoomECS;

public class SWindowView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CWindowView), nameof(CFurnitureData)];
}
