using KivoroFramework.RoomECS;

public class SShowOffPos(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CShowOffPos), nameof(CShowOffAni)];
}
