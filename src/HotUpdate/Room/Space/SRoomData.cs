using KivoroFramework.RoomECS;

public class SRoomData(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomData)];
}
