using KivoroFramework.RoomECS;

public class SRoomFireWorkAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFireworkAnim)];
}
