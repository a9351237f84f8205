using KivoroFramework.RoomECS;

public class SPlimmoInteractFurniture(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CPlimmoInteractFurniture), nameof(CPlimmoView), nameof(CPlimmoData), nameof(CPlimmoAnim)];
}
