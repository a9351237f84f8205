using KivoroFramework.RoomECS;

public class SFlowerView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerView), nameof(CFlowerTransform)];
}
