using KivoroFramework.RoomECS;

public class SRoomStateMachine(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomStateMachine), nameof(CRoomData)];
}
