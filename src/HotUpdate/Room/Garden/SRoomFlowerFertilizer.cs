using KivoroFramework.RoomECS;

public class SRoomFlowerFertilizer(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerFertilizer)];
}
