using KivoroFramework.RoomECS;

public class SRoomSlotView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomSlotView), nameof(CGardenSlot)];
}
