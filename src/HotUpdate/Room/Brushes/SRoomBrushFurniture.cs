using KivoroFramework.RoomECS;

public class SRoomBrushFurniture(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushFurniture)];
}
