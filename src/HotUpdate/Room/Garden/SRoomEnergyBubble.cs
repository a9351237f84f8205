/*
 * Handles entities with CRoomEnergyBubbleView, adding only that choice to the base system.
 */
using KivoroFramework.RoomECS;

public class SRoomEnergyBubble(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomEnergyBubbleView)];
}
