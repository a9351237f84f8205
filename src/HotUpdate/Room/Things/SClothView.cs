using KivoroFramework.RoomECS;

public class SClothView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CClothView), nameof(CFurnitureData)];
}
