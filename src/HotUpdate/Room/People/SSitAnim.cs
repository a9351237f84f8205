using KivoroFramework.RoomECS;

public class SSitAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CSitAnim)];
}
