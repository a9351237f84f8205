using KivoroFramework.RoomECS;

public class SNewFlowerSlote(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CNewFlowerSlote), nameof(CGardenSlot), nameof(CRoomStateMachine)];
}
