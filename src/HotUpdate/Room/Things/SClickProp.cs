/*
 * Names CFurnitureView and CClickProp as its component types and adds no step of its own.
 */
using KivoroFramework.RoomECS;

public class SClickProp(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureView), nameof(CClickProp)];
}
