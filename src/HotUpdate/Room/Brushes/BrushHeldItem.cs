/*
 * Extends the furniture drag with a search for the user's own avatar as the taker of the item.
 * OnUpdate lets the base class move the item first, then looks for a taker and, if there is one,
 * replaces the grid feedback with an outline. OnEnd does not call the base version, so its drop,
 * pier and nearby cases do not apply: either RoomHands.Hold accepts the item or Revert puts it
 * back on the grid.
 */
using System.Collections.Generic;
using static GridHelper;
using static RoomGrid;

/// <summary>
/// Drags something that can be held: over the user's own avatar it goes into its hand, from anywhere else back to its place.
/// </summary>
public class BrushHeldItem(DragSession dragSession, string furnitureId, string spaceId)
    : BrushFurniture(dragSession, furnitureId, spaceId, false)
{
    CFurnitureHighlight m_highLight;
    /// <summary>
    /// The placement last searched from, and null at first, so the first update searches. While the
    /// placement stays equal, the stored taker is reused.
    /// </summary>
    FurniturePlacement? looked;
    string taker;

    protected override FurnitureData OnStart(BaseRoomStateMachine.StateType nextState)
    {
        var data = base.OnStart(nextState);
        // The base class sets this flag for whatever is not wall-only.
        data.flag &= ~Flag.YPlatform;
        return data;
    }

    /// <summary>It has no place but in a hand.</summary>
    protected override void RefreshGridView(GridItemSet set, CshResult dir, bool isDrop, bool isSucceed) =>
        base.RefreshGridView(set, dir, isDrop, false);

    protected override void OnUpdate(FurniturePlacement placement)
    {
        base.OnUpdate(placement);
        // Looks again when it comes to other cells.
        if (looked != placement)
            (looked, taker) = (placement, FindTaker());
        string avatar = taker;
        var highlight = avatar == null ? null : World.GetCFurnitureHighlight(avatar, _cRoomGrid.SpaceId);
        // The old outline goes before a new one is drawn, also when there is no taker any more.
        if (highlight != m_highLight)
            UnHighlightAllAvatar();
        if (avatar == null)
            return;
        // Must follow base.OnUpdate, which has just drawn the feedback that is hidden here.
        HideFeedback();
        SetArrowColor(true);
        (m_highLight = highlight)?.AddOutline(false, false);
    }

    void UnHighlightAllAvatar()
    {
        m_highLight?.RemoveOutline();
        m_highLight = null;
    }

    string FindTaker()
    {
        // The grid candidates are asked first. Failing that, a player seen at the model's position
        // counts, provided it is the user.
        if (SelectInteractAvatar(_cRoomGrid.InteractCandidate(_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf)) is { } standing)
            return standing;
        return ViewOf(_affectedSet.Root)?.Go is { } shown && SeenAt<RoomPlayer>(shown.Transform.Position, Layers.Mask("Player")) is { } seen
            && DataManager.IsMe(seen.Uid) ? seen.Uid : null;
    }

    /// <summary>The user's own avatar, or what it sits on.</summary>
    string SelectInteractAvatar(HashSet<string> candidates)
    {
        string me = DataManager.GetMyUid(), space = _cRoomGrid.SpaceId;
        foreach (string uid in candidates)
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // The first match decides: if the avatar itself is missing from the room, the answer
            // is null and later candidates are not tried.
            if (id == me || World.GetCRoomAvatarData(me, space)?.Info?.interacted_by?.ContainsKey(id) == true)
                return World.GetCRoomAvatar(me, space) != null ? me : null;
        }
        return null;
    }

    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        SeatDisplayMgr.Instance.HideGreenProjection();
        HideFeedback();
        SetArrowColor(true);
        UnHighlightAllAvatar();
        // Searched before the old placement is restored, because FindTaker reads the set's present
        // placement and would otherwise look around the starting place.
        string avatar = FindTaker();
        _affectedSet.SetPlacement(oldPlacement);
        if (avatar == null || !RoomHands.Hold(_affectedSet.Root))
            Revert();
    }

    void Revert()
    {
        _cRoomGrid.Place(_affectedSet, out _, out _);
        foreach (string uid in _affectedSet.All())
            ViewOf(uid)?.SyncPos(uid, true);
        RemoveOutline(_affectedSet.All());
    }
}
