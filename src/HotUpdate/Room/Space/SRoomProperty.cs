/*
 * Names CRoomProperty as its component type and does no more.
 */
using KivoroFramework.RoomECS;

public class SRoomProperty(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomProperty)];
}
