using KivoroFramework.RoomECS;

public class SFlowerAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerAnim), nameof(CFlowerView)];
}
