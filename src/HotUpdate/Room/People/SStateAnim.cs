using KivoroFramework.RoomECS;

public class SStateAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CStateAnim), nameof(CRoomAvatarView)];
}
