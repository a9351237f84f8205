using KivoroFramework.RoomECS;

public class SRoomBrushOrnament(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushOrnament)];
}
