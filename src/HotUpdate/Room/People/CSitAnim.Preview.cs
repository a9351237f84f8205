/*
 * Picks a seat for the dragged avatar from the grid's candidates, and either outlines it and
 * projects the place or sits the avatar down there. _highlightingEntity links this to the sitting
 * code: OnEnter sets it, OnInteractSit(true) takes it as its target, and UnHighlight clears it.
 * Where no usable seat is found, OnEnter ends in UnHighlight, so that no outline stays behind.
 */
using System.Collections.Generic;

// Shows where an avatar that is being dragged would sit down.
public partial class CSitAnim
{
    CFurniture _highlightingEntity;

    /// <param name="interact">Sits down there rather than showing it.</param>
    public void OnEnter(CFurniture dragged, bool interact, out bool success, string oldSeat)
    {
        success = false;
        var candidates = _cRoomGrid?.InteractCandidate(dragged.BussinessId);
        // The old seat wins while it is still a candidate, and then skips the canInteraction check
        // in SelectSitFurniture.
        string uid = candidates is not { Count: > 0 } ? null
            : oldSeat != null && candidates.Contains(oldSeat) ? oldSeat
            : SelectSitFurniture(candidates, _avatarView);
        if (uid == null)
        {
            UnHighlight();
            return;
        }
        string id = RoomEntityFactory.GetObjectIdByUID(uid);
        var seat = World.GetCFurniture(id, SpaceId);
        if (_highlightingEntity != seat)
            UnHighlight();
        var view = World.GetCFurnitureView(id, SpaceId);
        if (view is null or CDefaultBoxView)
            YLog.Debug("furniture view is null + id:" + uid);
        else if (RoomAnimHelper.GetAssetConf(view.Info?.asset_id) is { } conf && IsSeat(conf)
            && RoomAnimHelper.HasEmptySeat(uid, conf, SpaceId))
        {
            World.GetCFurnitureHighlight(id, SpaceId)?.AddOutline(false, false);
            (_highlightingEntity, success) = (seat, true);
            if (interact)
            {
                SeatDisplayMgr.Instance.HideGreenProjection();
                // Takes its seat from _highlightingEntity, so it must follow the assignment above,
                // and its result replaces the success set there.
                success = OnInteractSit(true);
                if (success && dragged.FurnitureSource == FurnitureSource.FurnitureSourceFromBag)
                    _avatarView.RemovePropFurniture();
            }
            else if (RoomAnimHelper.GetTrap(_avatarView, view, -1, out _)?.Find("zuowei") is { } place)
            {
                SeatDisplayMgr.Instance.DisplayGreenProjection(place);
            }
            return;
        }
        UnHighlight();
    }

    public string SelectSitFurniture(HashSet<string> candidates, CRoomAvatarView avatar)
    {
        // This changes the caller's set. A candidate without data or configuration drops out as
        // well, since null is not true.
        candidates.RemoveWhere(uid =>
            World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(uid), SpaceId)?.FurnitureConf?.canInteraction != true);
        return RoomAnimHelper.SelectSitFurniture(candidates, avatar);
    }

    public void UnHighlight()
    {
        // A second call finds nothing lit and returns.
        if (_highlightingEntity is not { } seat)
            return;
        _highlightingEntity = null;
        SeatDisplayMgr.Instance.HideGreenProjection();
        World.GetCFurnitureHighlight(seat.BussinessId, seat.SpaceId)?.RemoveOutline();
    }
}
