/*
 * Carries one avatar from press to release. OnStart lifts it off its seat and off the grid,
 * OnUpdate shows either the seat it would take or the cells it would stand on, and OnEnd sits it
 * down or places it. The old seat and its interaction are kept from the start, so that an avatar
 * that finds no room can return there. BrushAvatar adds only the tracking of what it sits on.
 */
using static BaseRoomStateMachine;

/// <summary>Drags an avatar over the floor, and onto seats.</summary>
public class BrushAvatarBase(DragSession dragSession, RoomPlayer avatar) : NormalFace(dragSession)
{
    protected readonly RoomPlayer _avatar = avatar;

    CRoomAvatarView _avatarView;
    CRoomAvatarData _cRoomAvatarData;

    // Where it sat when the drag began.
    CFurniture _oldSeat;
    InteractByParam _oldInteractByParam;
    /// <summary>
    /// The seat that is outlined now, null for none, and the seat last found for the placement in
    /// looked.
    /// </summary>
    string _outlineSeat, candidate;
    FurniturePlacement? looked;

    string Space => _avatarView.SpaceId;
    /// <summary>
    /// Made anew at each access, so OnUpdate reads it once and hands it on.
    /// </summary>
    GridItemConf Shape => new() { Size = _cRoomAvatarData.Conf.size, StackType = _cRoomAvatarData.Conf.StackType };

    protected override FurnitureData OnStart(StateType nextState)
    {
        _avatarView = World.GetCRoomAvatarView(_avatar.Uid, _avatar.SpaceId);
        _cRoomAvatarData = World.GetCRoomAvatarData(_avatar.Uid, _avatar.SpaceId);
        var data = new FurnitureData(
            _avatarView, _cRoomAvatarData, Flag.YGround | Flag.YLimit | Flag.XZGround | Flag.XZLimit | Flag.Wall, nextState);
        if (_cRoomAvatarData.GetFirstInteractFurnitureId() is { Length: > 0 } used)
            GetUp(used);
        // Its own cells must be free during the drag, or the space checks would find it in its own
        // way. RePlaceAvatar enters it again if it ends up standing.
        _cRoomGrid.Remove(_avatarView.UID);
        RoomUtil.SetFurnitureToRoot(_avatarView.Go?.Transform, Space);
        return data;
    }

    void GetUp(string seatId)
    {
        (_oldSeat, _oldInteractByParam) = (World.GetCFurniture(seatId, Space), _cRoomAvatarData.GetFirstInteractByParam());
        // It is lifted from there.
        if (World.GetCFurnitureView(seatId, Space) is { } seat)
            _avatarView.Placement = seat.Placement;
        // Comes after the seat and the interaction have been read, since this ends the
        // interaction.
        _cRoomAvatarData.StopInteract(RoomEntityFactory.GetEntityUid(Space, seatId));
        World.GetCSitAnim(_avatar.Uid, Space)?.Stop();
        World.GetCRoomAvatarDefaultAnim(_avatar.Uid, Space)?.SetAPoseAnimation();
        RoomAnimHelper.ChangeSize(RoomAnimHelper.CalculateSize(_cRoomAvatarData.Info), _cRoomAvatarData.Conf);
    }

    /// <summary>What it would sit down on there; its old seat first.</summary>
    string GetCandiateSeat(FurniturePlacement placement) =>
        RoomAnimHelper.GetCandiateSeat(_cRoomGrid, placement, Shape.Size, _avatarView, _oldSeat?.UID);

    // Looks again when it comes to other cells.
    string SeatAt(FurniturePlacement placement)
    {
        // The seat search runs only when the placement has changed. A null result is kept as well,
        // so holding still over bare floor does not search again.
        if (looked != placement)
            (looked, candidate) = (placement, GetCandiateSeat(placement));
        return candidate;
    }

    protected override void OnUpdate(FurniturePlacement placement)
    {
        // An avatar stands upright whichever face the finger is over. It is set first because the
        // fall, the seat search and the footprint all go by it.
        placement.Direction = FaceDirection.FaceY;
        var shape = Shape;
        placement = FallDown(_avatarView.UID, placement, shape.Size, shape.StackType);
        _cRoomAvatarData.SetCoord(placement.Position);
        _avatarView.Place(true, false);
        if (SeatAt(placement) is { } seat)
            ShowSeat(seat);
        else
            ShowPlace(placement, shape);
    }

    void ShowSeat(string uid)
    {
        SetArrowColor(true);
        HideFeedback();
        // Without a place to sit on the model there is nothing to project, and the outline stays
        // as it was.
        if (RoomAnimHelper.GetTrap(_avatarView, ViewOf(uid), -1, out _) is not { } place)
            return;
        SeatDisplayMgr.Instance.DisplayGreenProjection(place.Find("zuowei"));
        // The outline is already right, and this runs at each update over the same seat.
        if (_outlineSeat == uid)
            return;
        HideGreenProjection();
        AddOutline(uid, false);
        _outlineSeat = uid;
    }

    /// <summary>
    /// Takes away the outline of the seat, not the projection, which SeatDisplayMgr hides by
    /// itself. Forgetting the uid lets the same seat be outlined again later.
    /// </summary>
    void HideGreenProjection()
    {
        if (_outlineSeat != null)
            RemoveOutline(_outlineSeat);
        _outlineSeat = null;
    }

    void ShowPlace(FurniturePlacement placement, GridItemConf shape)
    {
        SeatDisplayMgr.Instance.HideGreenProjection();
        HideGreenProjection();
        ShowGrids(placement.Direction, false);
        bool isValid = _cRoomGrid.CheckSpace(shape.Size, placement, shape.StackType);
        SetArrowColor(isValid);
        ShowFootprint(placement, shape.Size, isValid);
    }

    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        SeatDisplayMgr.Instance.HideGreenProjection();
        HideGreenProjection();
        // Searches afresh where the avatar now is, instead of trusting the seat remembered from
        // the last update.
        if (!TrySit(GetCandiateSeat(_avatarView.Placement)))
            RePlaceAvatar();
        SetArrowColor(true);
        RoomCameraComponent.LimitRect(null);
        HideFeedback();
    }

    /// <summary>
    /// False means that the avatar still has to be put somewhere, which OnEnd leaves to
    /// RePlaceAvatar. The seat number found by GetTrap is the one that is checked and then taken.
    /// </summary>
    bool TrySit(string uid)
    {
        if (uid == null)
            return false;
        string id = RoomEntityFactory.GetObjectIdByUID(uid);
        if (RoomAnimHelper.GetTrap(_avatarView, ViewOf(uid), -1, out int seat) == null
            || !RoomAnimHelper.CanSeat(id, seat, _avatar.Uid, Space))
            return false;
        TrackDataAtEnd(World.GetCFurnitureData(id, Space)?.RoomObjInfo?.asset_id, DataManager.Instance.RoomDataModule.IsMeRoom);
        // The last argument says whether this is the seat it came from; for an avatar that stood
        // before, it is false.
        return RoomHands.Sit(uid, seat, null, uid == _oldSeat?.UID);
    }

    protected virtual void TrackDataAtEnd(string assetId, bool isSelfRoom) { }

    /// <summary>Where it was let go or as near as there is room, else where it came from.</summary>
    void RePlaceAvatar()
    {
        var shape = Shape;
        bool isPlaced = _cRoomGrid.TryPlaceHard(
            _avatarView.UID, shape.Size, shape.StackType, _avatarView.Placement, [], [], FaceDirection.FaceY, true);
        // The old seat serves only while its view still exists. Sitting down again ends here,
        // without the standing animation and without telling the server.
        if (!isPlaced && _oldSeat != null && World.GetCFurnitureView(_oldSeat.BussinessId, Space) != null)
        {
            _cRoomAvatarData.Interact(
                _oldSeat, _oldInteractByParam.interact_furniture_pos_index, _oldInteractByParam.interact_furniture_anim_index);
            return;
        }
        if (isPlaced)
            _avatarView.Placement = _cRoomGrid.GetInfo(_avatarView.UID).Placement;
        else
            GoBack(shape);
        // Brings back the avatar's chosen animation in place of the A-pose that GetUp set.
        World.GetCRoomAvatarDefaultAnim(_avatar.Uid, Space)?.SetIndex(_cRoomAvatarData.Info.AvatarAnimIndex);
        _avatarView.Place(false, true);
        // Only a new place is told; after GoBack nothing has changed.
        if (isPlaced && World.GetCRoomSync(Space)?.RoomSyncModuel is { } sync)
            RoomHands.Tell([sync.PostDynamicData2Server_UserAvatarInfo(false)]);
    }

    // Nobody took that place meanwhile.
    void GoBack(GridItemConf shape)
    {
        _avatarView.Placement = _data.placement;
        _cRoomGrid.Place(_avatarView.UID, _data.placement, shape, false);
    }
}

public class BrushAvatar(DragSession dragSession, RoomPlayer avatar) : BrushAvatarBase(dragSession, avatar)
{
    /// <summary>
    /// The page name depends on whose room it is; the rest of the event is the same.
    /// </summary>
    protected override void TrackDataAtEnd(string assetId, bool isSelfRoom) => BusinessTrackHelper.PressWidget(
        new BusinessTrackHelper.Builder().SetPage(isSelfRoom ? "PageMySpace" : "PageFriendSpace")
            .SetCard("finish_card").SetParam("asset_id", assetId));
}
