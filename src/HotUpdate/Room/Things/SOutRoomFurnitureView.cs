using KivoroFramework.RoomECS;

public class SOutRoomFurnitureView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(COutRoomFurnitureColor)];
}
