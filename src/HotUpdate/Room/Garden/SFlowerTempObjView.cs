using KivoroFramework.RoomECS;

public class SFlowerTempObjView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerView), nameof(CTempObjView)];
}
