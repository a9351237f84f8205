using KivoroFramework.RoomECS;

public class SRoomBrushPhotoWall(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushPhotoWall)];
}
