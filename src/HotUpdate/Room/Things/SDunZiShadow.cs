using KivoroFramework.RoomECS;

public class SDunZiShadow(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(CDunZiShadow)];
}
