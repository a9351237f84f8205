using KivoroFramework.RoomECS;

public class SRoomAvatarView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarView), nameof(CAvatarFrozenEffect), nameof(CRoomAvatarData)];
}
