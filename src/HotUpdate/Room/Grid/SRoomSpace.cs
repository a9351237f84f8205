using KivoroFramework.RoomECS;

public class SRoomSpace(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomSpace), nameof(CRoomData)];
}
