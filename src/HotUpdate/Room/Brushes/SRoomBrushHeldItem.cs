using KivoroFramework.RoomECS;

public class SRoomBrushHeldItem(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushHeldItem)];
}
