using KivoroFramework.RoomECS;

public class SRoomPlimmoWallGroup(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomPlimmoWallGroup), nameof(CRoomSpace)];
}
