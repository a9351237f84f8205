/*
 * Keeps each avatar's sitting in line with the furniture that its record names. A poke interrupts
 * it; otherwise a changed seat is set on the component first, and the same pass then stops or
 * starts the sitting and shows the avatar's view with that of the furniture.
 */
using KivoroFramework.RoomECS;

public class SSitAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CSitAnim)];

    /// <summary>Avatars sit down, move over and get up as their records say.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, static (string _, CRoomAvatarData data, CSitAnim sit) =>
        {
            if (data.IsPoke)
            {
                if (sit.IsSitItem())
                    sit.Stop();
                // The seat isn't looked at during a poke, so it can be set again only in a pass
                // after the poke has ended.
                return;
            }
            string used = data.GetFirstInteractFurnitureId();
            if (data.IsComplete() && used != "" && used != sit.GetCurUid)
            {
                // The old seat is free from now on.
                if (sit.IsSetSitAnim)
                    sit.Stop();
                sit.SetFurniture(RoomEntityFactory.GetEntityUid(data.SpaceId, used));
            }
            // An avatar with a seat and no refresh ends here; one without a seat goes on either
            // way.
            if (sit.IsSetSitAnim && !sit.IsRefresh())
                return;
            if (sit.IsEmpty() && sit.IsRefresh())
                sit.Stop();
            else if (sit.IsComplete())
                sit.OnInteractSit(false);
            var world = RoomMgr.Instance.ECSRoomWorld;
            if (used != "")
                world.GetCRoomAvatarView(data.BussinessId, data.SpaceId)?.ShowWith(world.GetCFurnitureView(used, data.SpaceId));
        });
}
