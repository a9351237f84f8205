/*
 * Moves an ornament from wall to wall, touching just its view until the finger lets go. OnStart
 * puts the view into edit mode. OnUpdate finds the space and side under the finger, checks that a
 * wall is there and free, and keeps the result in chosen. OnEnd saves that wall, if there is one,
 * and then leaves edit mode and synchronises the view.
 */
using System;
using System.Collections.Generic;

/// <summary>Drags what takes a whole wall, from one wall to the next.</summary>
public class BrushOrnament(DragSession dragSession, string furnitureId, string spaceId) : NormalFace(dragSession)
{
    /// <summary>
    /// Top caps the height, so y 20 is treated as 15. Left is the wallIndex of the side that faces
    /// FaceZ.
    /// </summary>
    const int Top = 15, Left = 0;

    readonly COrnamentView _editView = World.GetCOrnamentView(furnitureId, spaceId);
    readonly CFurnitureData _editData = World.GetCFurnitureData(furnitureId, spaceId);
    List<FurnitureWallIndex> currentWallIndexs = RoomTool.GetCurrentPhotoWallIndex();

    /// <summary>The wall under the finger, if it may stay there.</summary>
    (RoomSpaceInfo Space, bool IsLeft)? chosen;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    protected override FurnitureData OnStart(BaseRoomStateMachine.StateType nextState)
    {
        _editView.isEdit = true;
        return new(_editData.Placement, new(1, 1, 1), Flag.XZGround | Flag.XZLimit | Flag.Wall, nextState,
            FaceDirection.FaceX | FaceDirection.FaceZ);
    }

    /// <summary>
    /// The index test reads as (wallIndex == Left) == isLeft: index 1 with isLeft false matches.
    /// The ornament named by except is passed over, and missing room data counts as no ornament.
    /// </summary>
    public static bool CheckWallHasOrnament(int spaceIndex, bool isLeft, string except) =>
        Store.RoomInfo?.GetAllOrnamentInfos()?.Exists(o =>
            o.SpaceIndex == spaceIndex && o.wallIndex == Left == isLeft && o.object_id != except) == true;

    protected override void OnUpdate(FurniturePlacement placement)
    {
        placement.Position.y = Math.Min(placement.Position.y, Top);
        // Returning here leaves chosen as it was, so letting go outside the room still uses the
        // last wall examined.
        if (_cRoomGrid.CheckRange(default, placement, false, FaceDirection.None) == GridHelper.RangeStrategy.Drop
            || Store.GetSpaceInfoByPosition(placement.Position) is not { } space)
            return;
        bool isLeft = placement.Direction == FaceDirection.FaceZ;
        var cell = _cRoomGrid.GetCell(FurnitureHelper.SpacePos2CellPos(space));
        // A photo wall standing there counts as a wall even if the cell names none.
        bool hasWall = !string.IsNullOrEmpty(isLeft ? cell?.ZWall : cell?.XWall)
            || currentWallIndexs.Exists(w => w.spaceIndex == space.Index && w.wallIndex == Left == isLeft);
        bool isFree = hasWall && !CheckWallHasOrnament(space.Index, isLeft, furnitureId);
        chosen = isFree ? (space, isLeft) : null;
        _cGridShadow?.ShowShaderOrnament(isFree, isLeft, FurnitureHelper.GetPositionBySpaceCoord(space.Position, false));
        Messenger.Broadcast(MsgType.SetSelectArrowColor, isFree);
        _editView.Lift(space.Position, isLeft);
    }

    protected override void OnEnd(FurniturePlacement oldPlacement, FurniturePlacement newPlacement)
    {
        // With nothing chosen no relation is saved, and the view is just synchronised below.
        if (chosen is { } wall)
            _editView.SaveWallRelation(wall.Space.Index, wall.IsLeft, wall.Space.Position);
        _editView.isEdit = false;
        _editView.SyncPos(furnitureId, false);
        _cGridShadow?.HideShader();
        Messenger.Broadcast(MsgType.SetSelectArrowColor, true);
        currentWallIndexs = [];
    }
}
