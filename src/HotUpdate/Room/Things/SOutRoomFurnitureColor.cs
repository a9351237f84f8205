using KivoroFramework.RoomECS;

public class SOutRoomFurnitureColor(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(COutRoomFurnitureColor), nameof(CDownFloorView)];
}
