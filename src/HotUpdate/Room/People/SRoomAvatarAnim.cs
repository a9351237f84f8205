using KivoroFramework.RoomECS;

public class SRoomAvatarAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarAnim)];
}
