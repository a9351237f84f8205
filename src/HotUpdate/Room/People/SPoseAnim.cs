using KivoroFramework.RoomECS;

public class SPoseAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CPoseAnim)];
}
