using KivoroFramework.RoomECS;

public class SFlowerDragBrush(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerDragBrush), nameof(CGardenSlot)];
}
