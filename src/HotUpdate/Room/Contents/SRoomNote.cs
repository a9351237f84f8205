/*
 * Names the note and grid components as this system's types.
 */
using KivoroFramework.RoomECS;

public class SRoomNote(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomNote), nameof(CRoomGrid)];
}
