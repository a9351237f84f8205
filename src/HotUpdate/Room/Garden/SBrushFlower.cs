using KivoroFramework.RoomECS;

public class SBrushFlower(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CBrushFlower), nameof(CGardenSlot), nameof(CRoomSlotView)];
}
