/*
 * Names the three component types this system is for, without logic of its own.
 */
using KivoroFramework.RoomECS;

public class SNoteBoardView(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CNoteBoardView), nameof(CFurnitureView), nameof(CFurnitureData)];
}
