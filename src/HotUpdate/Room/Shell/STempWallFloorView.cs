using KivoroFramework.RoomECS;

public class STempWallFloorView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CTempWallFloorView)];
}
