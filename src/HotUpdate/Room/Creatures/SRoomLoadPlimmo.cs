using KivoroFramework.RoomECS;

public class SRoomLoadPlimmo(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomPlimmoWallGroup), nameof(CRoomLoadPlimmo), nameof(CRoomData), nameof(CRoomDataModuleData), nameof(CRoomGrid)];
}
