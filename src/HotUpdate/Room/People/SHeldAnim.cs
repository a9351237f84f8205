using KivoroFramework.RoomECS;

public class SHeldAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CFurnitureView), nameof(CHeldAnim)];
}
