using KivoroFramework.RoomECS;

public class SShowOffAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CShowOffAni), nameof(CShowOffPos)];
}
