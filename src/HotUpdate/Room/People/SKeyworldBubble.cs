/*
 * Names the components that its group needs and adds no update of its own.
 */
using KivoroFramework.RoomECS;

public class SKeyworldBubble(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarView), nameof(CKeyworldBubble)];
}
