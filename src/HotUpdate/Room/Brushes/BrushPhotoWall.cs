/*
 * Shows where a dragged photo wall would land and whether it may stay there, without writing its
 * record. Update feeds placements to OnUpdate until there are none left, then sets Ended. OnUpdate
 * moves the model and fills SpaceInfo, IsLeft, ErrorType and LastIsValid, from which the outcome
 * can be decided. ReturnToOld puts the model back to the pose that OnStart saved.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static BaseRoomStateMachine;

/// <summary>Drags a wall of photos to the place of another wall. Its component decides what comes of it.</summary>
public class BrushPhotoWall(DragSession dragSession, string furnitureId, string spaceId) : NormalFace(dragSession)
{
    const int Top = 15, Cube = RoomCell.CGridPerCell;

    /// <summary>Why it can't stay: there are photos already, or somebody else's notes.</summary>
    public const int HasPhotos = 1, HasNotes = 2;

    readonly CFurnitureData _editData = World.GetCFurnitureData(furnitureId, spaceId);
    readonly Transform model = World.GetCFurnitureView(furnitureId, spaceId)?.Go?.Transform;
    List<FurnitureWallIndex> currentPhotoWallIndexs = RoomTool.GetCurrentPhotoWallIndex();
    readonly List<FurnitureWallIndex> currentNoteBoardIndexs = RoomTool.GetAllNoteBoardWallIndex();
    (Vector3 Place, Quaternion Turn) old;

    public bool Ended { get; private set; }
    public bool LastIsValid { get; private set; }
    public int ErrorType { get; private set; }
    public bool IsLeft { get; private set; }

    /// <summary>The cube whose wall the finger points at; null until it does.</summary>
    public RoomSpaceInfo SpaceInfo { get; private set; }
    public CFurnitureData EditData => _editData;
    public StateType NextState => _data.nextState;

    protected override FurnitureData OnStart(StateType nextState)
    {
        // Saved before the first move, since OnUpdate changes the model directly.
        if (model != null)
            old = (model.LocalPosition, model.LocalRotation);
        return new(_editData.Placement, new(1, 1, 1), Flag.XZGround | Flag.XZLimit | Flag.Wall | Flag.IgnoreWall, nextState,
            FaceDirection.FaceX | FaceDirection.FaceZ);
    }

    /// <summary>
    /// Losing the placement just sets Ended, and later calls do nothing. End is not called from
    /// here.
    /// </summary>
    public override void Update()
    {
        if (Ended)
            return;
        if (CurrentPlacement(out var placement))
            OnUpdate(placement);
        else
            Ended = true;
    }

    protected override void OnUpdate(FurniturePlacement placement)
    {
        // Capped before the lookup, so a finger higher up still finds a cube. If the lookup fails,
        // the earlier results stand and SpaceInfo may still be null.
        placement.Position.y = Math.Min(placement.Position.y, Top);
        var store = DataManager.Instance.RoomDataModule;
        if (_cRoomGrid.CheckRange(default, placement, false, FaceDirection.None) == GridHelper.RangeStrategy.Drop
            || store.GetSpaceInfoByPosition(placement.Position) is not { } cube)
            return;
        // Another direction keeps the side found before.
        if (placement.Direction is FaceDirection.FaceX or FaceDirection.FaceZ)
            IsLeft = placement.Direction == FaceDirection.FaceZ;
        // Must be set, like IsLeft, before the IsHere calls below, which compare with both.
        SpaceInfo = cube;
        // Between two cubes nobody would see them.
        bool isInside = store.GetSpaceIndex(cube.Position - (IsLeft ? new Cells(0, 0, Cube) : new(Cube, 0, 0))) != -1;
        // Notes take precedence if both are there. The user's own notes do not hinder, and neither
        // does the wall being dragged.
        ErrorType = currentNoteBoardIndexs.Exists(n => IsHere(n) && n.ownerId != DataManager.GetMyUid()) ? HasNotes
            : currentPhotoWallIndexs.Exists(w => IsHere(w) && w.objectId != furnitureId) ? HasPhotos : 0;
        // The neighbour is looked up one Cube back, along z for the left side and along x for the
        // other. A cube at (Cube, 0, Cube) is tested on its left at (Cube, 0, 0); an index of -1
        // means there is no neighbour, so the wall faces outward and may stay.
        LastIsValid = ErrorType == 0 && !isInside;
        var facing = IsLeft ? FaceDirection.FaceZ : FaceDirection.FaceX;
        // Half the wall's extent is added to the cube's corner: a left wall at the origin has its
        // middle at (Cube/2, Cube/2, 0). Dividing by 4 turns grid cells into world units.
        var middle = cube.Position.ToVector() + (IsLeft ? new Vector3(Cube, Cube, 0) : new(0, Cube, Cube)) / 2;
        _cGridShadow.ShowShader(facing, middle / 4, IsLeft ? new(Cube, Cube, 0) : new(0, Cube, Cube), LastIsValid, placement);
        ShowGrids(facing, false);
        Messenger.Broadcast(MsgType.SetSelectArrowColor, LastIsValid);
        if (model != null)
            SPhotoWallView.Place(model, new() { Position = cube.Position, Direction = facing }, _editData.GetSize());
    }

    /// <summary>
    /// Needs SpaceInfo to be set. The left side has wallIndex 0, the other 1.
    /// </summary>
    bool IsHere(FurnitureWallIndex wall) => wall.spaceIndex == SpaceInfo.Index && wall.wallIndex == (IsLeft ? 0 : 1);

    /// <summary>What hangs on the wall whose place it would take.</summary>
    public HashSet<string> GetWallHanging() => _cRoomGrid.GetEntityOnWall(
        RoomGrid.GetBounds(SpaceInfo.Position, new(Cube, Cube, Cube)), IsLeft ? FaceDirection.FaceZ : FaceDirection.FaceX);

    public void ReturnToOld()
    {
        if (model != null)
            (model.LocalPosition, model.LocalRotation) = old;
    }

    /// <summary>
    /// Leaves SpaceInfo, IsLeft, ErrorType and LastIsValid as they are, so they can still be read
    /// after the drag.
    /// </summary>
    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        HideFeedback();
        Messenger.Broadcast(MsgType.SetSelectArrowColor, true);
        currentPhotoWallIndexs = [];
    }
}
