using KivoroFramework.RoomECS;

public class SDisplayPlatformView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CDisplayPlatformView), nameof(CFurnitureData), nameof(CFurnitureView)];
}
