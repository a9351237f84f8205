using KivoroFramework.RoomECS;

public class SRoomChat(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomChat)];
}
