using KivoroFramework.RoomECS;

public class SFurnitureView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(CFurnitureData)];
}
