/*
 * Drives the state animation of avatars from their records. A poke comes before all else and ends
 * the pass; otherwise a refreshed component goes on to its furniture and interaction, and the view
 * is then shown with that furniture.
 */
using KivoroFramework.RoomECS;

public class SStateAnim(WorldBase world) : RoomSystemBase(world)
{
    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomAvatarData), nameof(CStateAnim), nameof(CRoomAvatarView)];

    /// <summary>Avatars lie down as their records say. They get up when something ends it.</summary>
    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World,
            static (string _, CRoomAvatarData data, CStateAnim state, CRoomAvatarView view) =>
        {
            if (!data.IsComplete() || !view.IsComplete())
                return;
            if (data.IsPoke)
            {
                // Called on each pass while the poke lasts, because IsRefresh is tested only
                // further down.
                state.PlayPoke();
                return;
            }
            if (!state.IsRefresh())
                return;
            string used = data.GetFirstInteractFurnitureId();
            if (state.IsSetFurniture)
                state.SetFurniture(used, data.SpaceId);
            // Asked after SetFurniture, so the answer can take the new furniture into account.
            if (state.IsComplete())
                state.OnInteractState();
            view.ShowWith(RoomMgr.Instance.ECSRoomWorld.GetCFurnitureView(used, data.SpaceId));
        });
}
