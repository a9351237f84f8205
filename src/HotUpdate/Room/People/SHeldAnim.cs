/*
 * Keeps the held state of furniture in line with its interacted_by record on each update. A thing
 * is first put down if its holder is no longer named, then bound to a named one, then hidden or
 * resumed as the holder is poked or not, and only then played.
 */
using KivoroFramework.RoomECS;

public class SHeldAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CFurnitureView), nameof(CHeldAnim)];

    /// <summary>Things get into the hands that their records name, and out of them.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World,
            static (string _, CFurnitureData data, CFurnitureView view, CHeldAnim held) =>
        {
            if (!data.IsComplete())
                return;
            // A missing record counts as not being named. The binding is tested anew right after,
            // so a thing that has been freed can pass to its next holder in the same update.
            if (held.IsSetFurniture && data.FurnitureInfo?.interacted_by?.ContainsKey(held.Holder) != true)
                held.PutDown();
            if (!held.IsSetFurniture && HolderOf(data) is { } user)
                held.BindAvatar(user);
            if (held.IsSetFurniture && held.AvatarData is { } holder)
            {
                if (holder.IsPoke)
                {
                    // Pause is set only if this code did the hiding, so a thing that was already
                    // hidden isn't shown again afterwards.
                    if (held.Pause != CHeldAnim.PauseType.Pause && !held.IsHide())
                    {
                        held.Pause = CHeldAnim.PauseType.Pause;
                        held.HideHeld();
                    }
                    return;
                }
                if (held.Pause == CHeldAnim.PauseType.Pause)
                {
                    held.Pause = CHeldAnim.PauseType.None;
                    held.ResumeHeld();
                    return;
                }
            }
            if (held.IsComplete() && view.IsComplete() && held.IsRefresh())
                held.PlayHeldAnim(false);
        });

    /// <summary>
    /// Looks only at the first holder. Null while that avatar isn't in the room, so binding is
    /// tried again on the next update.
    /// </summary>
    static string HolderOf(CFurnitureData data)
    {
        if (data.FurnitureInfo?.interacted_by is { Count: > 0 } holders)
            foreach (string user in holders.Keys)
                return RoomMgr.Instance.ECSRoomWorld.GetCRoomAvatar(user, data.SpaceId) != null ? user : null;
        return null;
    }
}
