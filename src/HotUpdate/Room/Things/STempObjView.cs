using KivoroFramework.RoomECS;

public class STempObjView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CTempObjView)];
}
