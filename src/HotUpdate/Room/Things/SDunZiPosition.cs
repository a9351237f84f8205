using KivoroFramework.RoomECS;

public class SDunZiPosition(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CDunZiPosition), nameof(CRoomStateMachine)];
}
