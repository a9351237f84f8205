using KivoroFramework.RoomECS;

public class SRoomAvatarDefaultAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarDefaultAnim), nameof(CRoomAvatarData), nameof(CRoomAvatarView), nameof(CRoomAvatarAnim)];
}
