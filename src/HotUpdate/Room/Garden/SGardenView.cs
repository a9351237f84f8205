using KivoroFramework.RoomECS;

public class SGardenView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CGardenView), nameof(CGardenSlot), nameof(CRoomSpace)];
}
