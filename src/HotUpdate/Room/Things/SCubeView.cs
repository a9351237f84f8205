using KivoroFramework.RoomECS;

public class SCubeView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CCubeView), nameof(CFurnitureData)];
}
