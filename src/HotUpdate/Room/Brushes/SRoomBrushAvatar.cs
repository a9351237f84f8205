using KivoroFramework.RoomECS;

public class SRoomBrushAvatar(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomBrushAvatar)];
}
