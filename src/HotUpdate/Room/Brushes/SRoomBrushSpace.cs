using KivoroFramework.RoomECS;

public class SRoomBrushSpace(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushSpace)];
}
