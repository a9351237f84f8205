using KivoroFramework.RoomECS;

public class SFlowerTransform(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerTransform), nameof(CFlowerView)];
}
