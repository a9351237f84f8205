using KivoroFramework.RoomECS;

public class SDownFloorView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CDownFloorView), nameof(COutRoomFurnitureColor)];
}
