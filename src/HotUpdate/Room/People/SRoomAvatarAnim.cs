/*
 * Calls TrySetAvatar on each update for every avatar animation that isn't complete yet, and leaves
 * the complete ones alone.
 */
using KivoroFramework.RoomECS;

public class SRoomAvatarAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarAnim)];

    /// <summary>The model comes later than the avatar.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach<CRoomAvatarAnim>(group.MetaGroupIndex, group.Types, World, static (_, anim) =>
        {
            if (!anim.IsComplete())
                anim.TrySetAvatar();
        });
}
