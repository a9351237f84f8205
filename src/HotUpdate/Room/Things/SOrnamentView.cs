using KivoroFramework.RoomECS;

public class SOrnamentView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(COrnamentView), nameof(CFurnitureData)];
}
