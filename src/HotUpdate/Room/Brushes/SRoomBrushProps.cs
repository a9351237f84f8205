using KivoroFramework.RoomECS;

public class SRoomBrushProps(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushProps)];
}
