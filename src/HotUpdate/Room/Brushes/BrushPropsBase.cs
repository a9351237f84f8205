/*
 * Moves a prop and its set, and looks for a free seat at each step. OnStart takes the set off the
 * grid and keeps the data and views the later steps need. OnUpdate brings the set to the floor,
 * then shows either the outline of a seat or the prop's footprint. OnEnd first tries to sit the
 * avatar on the seat; if that fails, SetFurniturePos returns the set to the grid and updates
 * record, view and room sync.
 */
using System;
using static BaseRoomStateMachine;

/// <summary>Drags what the user's own avatar brought and sits in, with the avatar. Beside a free seat it changes over to that.</summary>
public class BrushPropsBase(DragSession dragSession, string furnitureId, string spaceId) : NormalFace(dragSession)
{
    readonly string _furnitureId = furnitureId, _spaceId = spaceId, _avatarId = DataManager.GetMyUid();

    CFurnitureData _furnitureData;
    CFurnitureView _furnitureView;
    CRoomAvatarView _avatarView;
    GridItemSet _affectedSet;
    string _outlineSeat;

    protected override FurnitureData OnStart(StateType nextState)
    {
        _furnitureData = World.GetCFurnitureData(_furnitureId, _spaceId);
        _furnitureView = World.GetCFurnitureView(_furnitureId, _spaceId);
        _avatarView = World.GetCRoomAvatarView(_avatarId, _spaceId);
        // From here on the set is off the grid, so it does not stand in its own way when space is
        // checked. Without a root the drag cannot go on.
        _affectedSet = _cRoomGrid.RemoveStrict(RoomEntityFactory.GetEntityUid(_spaceId, _furnitureId));
        if (_affectedSet?.Root == null)
            throw new InvalidOperationException("can't find furniture data");
        return new(_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf.Size,
            Flag.YGround | Flag.YLimit | Flag.XZGround | Flag.XZLimit | Flag.Wall, nextState,
                (FaceDirection)_furnitureData.FurnitureConf.faceDirection);
    }

    /// <summary>
    /// The direction is set to FaceY before the fall is worked out.
    /// </summary>
    FurniturePlacement OnFloor(FurniturePlacement placement) =>
        FallDown(_affectedSet, placement with { Direction = FaceDirection.FaceY });

    protected override void OnUpdate(FurniturePlacement placement)
    {
        _affectedSet.SetPlacement(OnFloor(placement));
        // Things that can face nothing but FaceY have no other side to try.
        if (_furnitureData.FurnitureConf.faceDirection != (int)FaceDirection.FaceY)
            TryOtherSide();
        var root = _affectedSet.RootInfo;
        // Checked after the direction is settled, because the result drives the view, the arrow
        // colour and the footprint.
        var result = _cRoomGrid.CheckSpace(_affectedSet);
        _furnitureView.SyncPos(root.Id, root.Placement, result.Direction, false, default);
        string seat = FindSeat(out _);
        // Also true when a seat has just been left and seat is null, so the old outline does not
        // linger.
        if (seat != _outlineSeat)
            CloseOutline();
        // A seat makes the spot valid even where the prop itself would not fit.
        SetArrowColor(seat != null || result.Succeed);
        if (seat != null)
        {
            HideFeedback();
            AddOutline(_outlineSeat = seat, false);
            return;
        }
        ShowGrids(root.Placement.Direction, false);
        ShowFootprint(root.Placement, root.Conf.Size, result.Succeed);
    }

    /// <summary>
    /// Tries another direction when the root does not fit as it is. The change is kept if it helps;
    /// otherwise the former direction is restored, so a failed try leaves no trace.
    /// </summary>
    void TryOtherSide()
    {
        if (_cRoomGrid.Check(_affectedSet.RootInfo))
            return;
        var before = _affectedSet.RootInfo.Placement.Direction;
        _affectedSet.RootInfo.Placement.Direction = before == FaceDirection.FaceX ? FaceDirection.FaceZ : FaceDirection.FaceX;
        if (!_cRoomGrid.Check(_affectedSet.RootInfo))
            _affectedSet.RootInfo.Placement.Direction = before;
    }

    /// <summary>One that the avatar may have.</summary>
    string FindSeat(out int index)
    {
        // The conditions run in this order because CanSeat needs the index that GetTrap writes. If
        // one of them fails the result is null, and index means nothing then.
        index = 0;
        var root = _affectedSet.RootInfo;
        return RoomAnimHelper.GetCandiateSeat(_cRoomGrid, root.Placement, root.Conf.Size, _avatarView, null) is { } seat
            && RoomAnimHelper.GetTrap(_avatarView, ViewOf(seat), -1, out index) != null
            && RoomAnimHelper.CanSeat(RoomEntityFactory.GetObjectIdByUID(seat), index, _avatarId, _spaceId) ? seat : null;
    }

    void CloseOutline()
    {
        if (_outlineSeat != null)
            RemoveOutline(_outlineSeat);
        _outlineSeat = null;
    }

    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        CloseOutline();
        // The set is moved before FindSeat is asked, since that reads the root's placement.
        newPlacement = OnFloor(newPlacement);
        _affectedSet.SetPlacement(newPlacement);
        // If Sit accepts, the set is not placed on the grid here. A missing seat or a refusal
        // leads to SetFurniturePos.
        if (FindSeat(out int index) is not { } seat || !RoomHands.Sit(seat, index, _furnitureId, false))
            SetFurniturePos(oldPlacement, newPlacement);
        RoomCameraComponent.LimitRect(null);
        HideFeedback();
    }

    /// <summary>
    /// Tries the place where it was let go, then one nearby, then the old one. Suppose the spot is
    /// taken and no other is found: oldPlacement is used, and it still has to pass Place.
    /// </summary>
    void SetFurniturePos(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        _affectedSet.SetPlacement(newPlacement);
        if (!_cRoomGrid.CheckSpace(_affectedSet).Succeed)
        {
            var (placement, shape) = (_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf);
            bool isFound = _cRoomGrid.TryRandomPosition(_affectedSet, shape.Size, shape.StackType, placement,
                (FaceDirection)_furnitureData.FurnitureConf.faceDirection, placement.Rotation, true, out var found, false, default);
            _affectedSet.SetPlacement(isFound ? found : oldPlacement);
        }
        // Even the old place may be refused. The set is then reported as deleted, and record and
        // view are left alone.
        if (!_cRoomGrid.Place(_affectedSet, out _, out _))
        {
            RoomTool.TellDeleted(_affectedSet);
            return;
        }
        // Read after the placement may have been replaced, so the record gets the final one.
        var root = _affectedSet.RootInfo;
        var info = _furnitureData.FurnitureInfo;
        (info.Position, info.Direction, info.Rotation) = (root.Placement.Position, root.Placement.Direction, root.Placement.Rotation);
        _furnitureView.SyncPos(root.Id, true);
        SetArrowColor(true);
        // The record is already up to date when it is sent. A room without a sync module sends
        // nothing.
        if (World.GetCRoomSync(_spaceId)?.RoomSyncModuel is { } sync)
            RoomHands.Tell([sync.PostDynamicData2Server_FurnitureInfoDataChange(info, _furnitureData.FurnitureConf.furnitureType, false)]);
    }
}
