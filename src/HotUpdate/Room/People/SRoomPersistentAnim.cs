using KivoroFramework.RoomECS;

public class SRoomPersistentAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CPersistentAnim)];
}
