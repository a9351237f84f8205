using KivoroFramework.RoomECS;

public class SGardenSlot(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CGardenSlot)];
}
