/*
 * Brings each avatar's persistent animation in line with its record: an empty component is
 * stopped, a complete one plays the record's first emote with its value.
 */
using KivoroFramework.RoomECS;

public class SRoomPersistentAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CPersistentAnim)];

    /// <summary>Avatars have the expressions that their records name, but for while they are poked.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarData data, CPersistentAnim anim) =>
        {
            // IsRefresh is asked last, so it isn't called for an incomplete or poked avatar.
            if (!data.IsComplete() || data.IsPoke || !anim.IsRefresh())
                return;
            if (anim.IsEmpty())
                anim.Stop();
            else if (anim.IsComplete())
                anim.StartPlayAnim(data.GetFirstEmoteByParam(), data.GetFirstEmoteValueByParam());
        });
}
