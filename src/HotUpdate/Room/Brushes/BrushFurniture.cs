/*
 * Moves a piece of furniture and its children through one drag. OnStart takes the set off the room
 * grid, or off the pier that holds it, and derives from the configuration which faces it may use.
 * OnUpdate corrects the proposed placement, moves the set and redraws the feedback. OnEnd repeats
 * the correction on the final placement and then chooses between dropping, a pier, the spot itself
 * and a spot nearby. The methods share _affectedSet, so OnStart must have succeeded before the
 * others run.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static BaseRoomStateMachine;
using static GridHelper;

/// <summary>Drags a thing with all that stands on it.</summary>
public partial class BrushFurniture(DragSession dragSession, string furnitureId, string spaceId, bool canDrop) : NormalFace(dragSession)
{
    protected readonly string _furnitureId = furnitureId, _spaceId = spaceId;

    /// <summary>Dragged out of the room, it leaves it.</summary>
    protected readonly bool _canDrop = canDrop;

    /// <summary>Off the grid until it is let go.</summary>
    protected GridItemSet _affectedSet;

    /// <summary>
    /// _randomDirection holds the faces PlaceNear may search. The last wall is FaceX at depth 0
    /// until RememberWall notes a real one.
    /// </summary>
    FaceDirection _randomDirection = FaceDirection.FaceY, _lastWallDirection = FaceDirection.FaceX;
    /// <summary>
    /// Both are set in OnStart and at most one is true. Both stay false for cubes and for childless
    /// things that can face all three ways.
    /// </summary>
    bool _onlyGround, _onlyWall;
    int wallDepth;

    string Uid => RoomEntityFactory.GetEntityUid(_spaceId, _furnitureId);
    CFurnitureData Thing => World.GetCFurnitureData(_furnitureId, _spaceId);
    bool IsNoteBoard => Thing?.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.messageboard);

    protected override FurnitureData OnStart(StateType nextState)
    {
        var conf = Thing?.FurnitureConf ?? throw new InvalidOperationException("can't find furniture data");
        // A thing on a pier is not looked up by its uid on the grid but taken from that pier.
        // Either way may give no root, and then the drag stops here with an exception.
        _affectedSet = IsSetOnPier(_furnitureId, out string pier) ? TakeOffPier(pier, conf) : _cRoomGrid.RemoveStrict(Uid);
        if (_affectedSet?.Root == null)
            throw new InvalidOperationException("can't find furniture data");
        var (placement, shape) = (_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf);
        if (Test(shape.StackType, StackType.IsPier))
            Messenger.Broadcast(MsgType.HideWeatherStickShadow);
        // A cube, or a thing that can face all three ways and carries nothing, goes anywhere. With
        // a child on it the latter stays on the ground, as does a plain FaceY thing. The rest
        // counts as wall-only: FaceX | FaceY without IsCube, for example, ends up with FaceX |
        // FaceZ.
        var facing = (FaceDirection)conf.faceDirection;
        const FaceDirection any = FaceDirection.FaceX | FaceDirection.FaceY | FaceDirection.FaceZ;
        const FaceDirection walls = FaceDirection.FaceX | FaceDirection.FaceZ;
        (_randomDirection, _onlyGround, _onlyWall) = conf.IsCube || facing == any && !_affectedSet.HasChild ? (any, false, false)
            : facing is any or FaceDirection.FaceY ? (FaceDirection.FaceY, true, false) : (walls, false, true);
        // Gives Move a true wall and depth to fall back on before the finger has met a wall.
        if (placement.Direction != FaceDirection.FaceY)
            RememberWall(placement);
        // A note board gets no platform flag at all, while other wall-only things get the XZ one
        // and the rest the Y one.
        var faces = Flag.YGround | Flag.XZGround | Flag.Wall | (!_onlyWall ? Flag.YPlatform : IsNoteBoard ? Flag.None : Flag.XZPlatform);
        var limits = _canDrop ? Flag.None : _onlyWall ? Flag.XZLimit : Flag.YLimit | Flag.XZLimit;
        return new(placement, shape.Size, faces | limits, nextState, conf.IsCube ? any : facing);
    }

    void RememberWall(FurniturePlacement placement) => (_lastWallDirection, wallDepth) = (placement.Direction, placement.Height);

    /// <summary>What only stands doesn't hang, and what hangs isn't turned.</summary>
    public FurniturePlacement CheckPlacement(FurniturePlacement placement)
    {
        // This comes first: once turned to FaceY here, a ground-only thing keeps its rotation in
        // the test below, which clears it for things still on a wall.
        if (_onlyGround && placement.Direction != FaceDirection.FaceY)
        {
            placement.Direction = FaceDirection.FaceY;
            placement = FallDown(_affectedSet, placement);
        }
        if (Test(_affectedSet.RootInfo.Conf.StackType, StackType.IsCube))
            placement.Direction = FaceDirection.FaceY;
        else if (placement.Direction != FaceDirection.FaceY)
            placement.Rotation = ObjRotation.Zero;
        return placement;
    }

    /// <summary>
    /// Judges the placement it is given, not the one the set has, so it can be asked before Move.
    /// </summary>
    RangeStrategy RangeOf(FurniturePlacement placement)
    {
        var shape = _affectedSet.RootInfo.Conf;
        return _cRoomGrid.CheckRange(shape.Size, placement, Test(shape.StackType, StackType.IsPier), FaceDirection.None);
    }

    /// <summary>While the finger crosses the floor, what hangs stays on its wall.</summary>
    void Move(FurniturePlacement placement, RangeStrategy range)
    {
        if (_onlyWall)
        {
            // Read before the direction is overwritten with a wall, after which this test could
            // not be true. With Drop the height stays as proposed instead of returning to the
            // remembered wall.
            bool isOnFloor = placement.Direction == FaceDirection.FaceY;
            placement.Direction = _lastWallDirection;
            if (isOnFloor && range != RangeStrategy.Drop)
                placement.Height = wallDepth;
        }
        _affectedSet.SetPlacement(placement);
    }

    protected override void OnUpdate(FurniturePlacement placement)
    {
        // Uses the placement as proposed, since Move will put the remembered direction into what
        // follows.
        if (_onlyWall && placement.Direction != FaceDirection.FaceY)
            RememberWall(placement);
        // Kept because CheckPlacement may let the thing fall. Proposed at y 12 and landing at y 4,
        // it gives a lift of 8; without a fall the lift is 0.
        int before = placement.Position.y;
        placement = CheckPlacement(placement);
        int lift = before - placement.Position.y;
        var range = RangeOf(placement);
        Move(placement, range);
        // An occupied pier is not offered, nor is a pier offered to a note board. OnEnd applies
        // the same conditions.
        bool isOnPier = IsOnPier(out string pier) && !HasSomething(pier) && !IsNoteBoard;
        RefreshGrid(_affectedSet, range, isOnPier ? pier : "", lift);
        if (isOnPier)
            SeatDisplayMgr.Instance.DisplayGreenProjection(ViewOf(pier)?.Go?.Transform.FindDeep("animmark_point"));
        else
            SeatDisplayMgr.Instance.HideGreenProjection();
    }

    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        SeatDisplayMgr.Instance.HideGreenProjection();
        HideFeedback();
        SetArrowColor(true);
        // The final placement is new, so it is corrected and measured again. No wall is remembered
        // here: a wall-only thing takes the direction noted by the last update.
        var placement = CheckPlacement(newPlacement);
        var range = RangeOf(placement);
        Move(placement, range);
        // The order of the cases matters. Being over a pier keeps a thing from being dropped,
        // except a note board, which ignores piers. If the pier is occupied, the thing is tried on
        // the grid like others.
        bool isBoard = IsNoteBoard, isOnPier = IsOnPier(out string pier);
        if ((isBoard || !isOnPier) && _canDrop && range == RangeStrategy.Drop)
            Drop(isBoard && Thing.FurnitureInfo?.owner_userid != DataManager.GetMyUid());
        else if (!isBoard && isOnPier && !HasSomething(pier))
            GiveToPier(pier);
        else if (_cRoomGrid.CheckSpace(_affectedSet).Succeed)
            Commit();
        else if (isBoard)
            PlaceBoard();
        else
            PlaceNear();
    }

    /// <summary>
    /// The set is already off the grid, so deleting it needs only the report. Somebody else's note
    /// board is put back instead, with a message.
    /// </summary>
    void Drop(bool isOthersBoard)
    {
        if (!isOthersBoard)
        {
            RoomTool.TellDeleted(_affectedSet);
            ShowShade();
            return;
        }
        GoBack();
        UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_note_cannot");
    }

    /// <summary>
    /// Searches from where the thing was let go, with its present rotation and the faces chosen in
    /// OnStart. If nothing is found it returns to where the drag began.
    /// </summary>
    void PlaceNear()
    {
        var (placement, shape) = (_affectedSet.RootInfo.Placement, _affectedSet.RootInfo.Conf);
        bool isFound = _cRoomGrid.TryRandomPosition(
            _affectedSet, shape.Size, shape.StackType, placement, _randomDirection, placement.Rotation, true, out var found, false,
                default);
        if (isFound)
        {
            _affectedSet.SetPlacement(found);
            Commit();
        }
        else
        {
            GoBack();
        }
    }

    void GoBack()
    {
        // A thing with cameFrom set goes back on that pier, and this method then skips the grid
        // placement.
        if (cameFrom != null)
        {
            PlaceFurnitureOnPier(cameFrom);
            return;
        }
        _affectedSet.SetPlacement(_data.placement);
        Commit();
    }

    /// <summary>Onto the grid, into the records, and there with the models.</summary>
    void Commit()
    {
        // Place may push other items out and names them in dropped. If it fails, the whole set is
        // reported as deleted and nothing is settled.
        bool isPlaced = _cRoomGrid.Place(_affectedSet, out _, out var dropped);
        bool isPier = Test(_affectedSet.RootInfo.Conf.StackType, StackType.IsPier);
        if (!isPlaced)
        {
            _affectedSet.SetPlacement(_data.placement);
            RoomTool.TellDeleted(_affectedSet);
        }
        else
        {
            if (isPier)
                Messenger.Broadcast(MsgType.RefreshDisplayPlatformData);
            if (dropped is { Count: > 0 })
                RoomTool.TellDeleted(dropped);
        }
        // Works on a copy of the list. Items named in dropped are skipped: with three items and
        // one dropped, two are settled.
        foreach (var item in _affectedSet.AllInfo().ToList())
            if (isPlaced && dropped?.Contains(item.Id) != true)
                Settle(item.Id);
        ShowShade();
    }

    /// <summary>It was hidden while a pier was moved.</summary>
    void ShowShade()
    {
        if (!Test(_affectedSet.RootInfo.Conf.StackType, StackType.IsPier))
            return;
        Messenger.Broadcast(MsgType.RefreshWeatherStickShadow, _spaceId);
        Messenger.Broadcast(MsgType.RefreshCameraCenterPos);
    }

    /// <summary>
    /// Reads the placement back from the grid, so it must follow a successful Place. Without a
    /// record the view is still synchronised and the outline removed.
    /// </summary>
    void Settle(string uid)
    {
        if (World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(uid), _spaceId)?.FurnitureInfo is { } info)
        {
            var placed = _cRoomGrid.GetInfo(uid).Placement;
            (info.Position, info.Direction, info.Rotation) = (placed.Position, placed.Direction, placed.Rotation);
        }
        ViewOf(uid)?.SyncPos(uid, true);
        RemoveOutline(uid);
    }
}
