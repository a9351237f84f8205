/*
 * Holds a room's layout in two objects: _roomCell is built from the positions of the cubes, and
 * _roomGrid is built on it and takes the furniture. InitRoomGrid makes both together, so each
 * change of size starts from an empty grid. Most other methods hand the question on to one of the
 * two; placing and removing also renew the camera's limit. Some answer quietly while there is no
 * grid, others throw, so a size has to be set before those are called.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static GridHelper;
using static RoomCell;
using static RoomGrid;

/// <summary>The room's grid, and what it needs of the room's data. Places and sizes are in cells.</summary>
public partial class CRoomGrid(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Made as a pair in InitRoomGrid. The grid keeps working on the cells it was built with, so
    /// replacing one means replacing the other.
    /// </summary>
    RoomCell _roomCell;
    RoomGrid _roomGrid;
    CRoomDataModuleData cRoomDataModuleData;

    /// <summary>Its walls have been put up.</summary>
    public bool IsInit;

    /// <summary>
    /// Without a world the data stays null; Store is then null too, and the steps that need it are
    /// skipped.
    /// </summary>
    public override void InitParam() => cRoomDataModuleData = World?.GetCRoomDataModuleData(SpaceId);
    /// <summary>
    /// Depends on the grid being built, not on the room's data or its walls. IsInit comes later,
    /// from CRoomSpace.RefreshAllWalls.
    /// </summary>
    public override bool IsComplete() => _roomCell != null && _roomGrid != null;

    RoomDataModule Store => cRoomDataModuleData?.RoomDataModule;

    /// <summary>
    /// Read from the current grid, so this throws until InitRoomGrid has run. HasRoomGrid tells
    /// beforehand.
    /// </summary>
    public Cells RoomMin => _roomGrid.RoomMin;
    public Cells RoomMax => _roomGrid.RoomMax;
    public (int X, int Y, int Width, int Height) RoomRange => _roomCell.RoomRange;
    public bool HasRoomGrid => _roomGrid != null;
    /// <summary>
    /// Goes to the current _roomGrid. A Random set here is not handed on when InitRoomGrid makes
    /// another grid.
    /// </summary>
    public Random Chance { get => _roomGrid.Chance; set => _roomGrid.Chance = value; }

    /// <summary>An empty grid for these cubes, counted in cubes.</summary>
    public void SetRoomSize(List<Cells> cells)
    {
        // The new grid is in place before the message goes out, so a listener that asks this room
        // is answered from the new cells.
        InitRoomGrid(cells);
        Messenger.Broadcast(MsgType.RefreshWeatherStickShadow, SpaceId);
    }

    /// <summary>
    /// Turns records into cube positions first. A null list stays null and passes through
    /// WithinReach as it is.
    /// </summary>
    public void SetRoomSize(List<RoomSpaceInfo> spaces) => SetRoomSize(spaces?.ConvertAll(FurnitureHelper.SpacePos2CellPos));

    public void InitRoomGrid(List<Cells> cells)
    {
        _roomCell = new(WithinReach(cells), true);
        _roomGrid = new(_roomCell);
    }

    // One bad record must not keep a room closed.
    static List<Cells> WithinReach(List<Cells> cells)
    {
        // Null and empty go on unchanged; the next step reads cells[0] and would throw on them.
        if (cells is not { Count: > 0 })
            return cells;
        // The first cube fixes the level and starts the box, and each accepted cube widens it, so
        // the order of the list matters. If MostCells were 10, cubes at x 0, 4, 12, 9 would lose
        // only the one at 12: 12 - 0 is not below 10, but 9 - 0 is.
        var (min, max) = (cells[0], cells[0]);
        return cells.FindAll(cell =>
        {
            // The box as it would be with this cube. It replaces min and max only once the cube
            // has passed, so a refused one can't narrow the room left for the cubes after it.
            var low = new Cells(Math.Min(min.x, cell.x), cell.y, Math.Min(min.z, cell.z));
            var high = new Cells(Math.Max(max.x, cell.x), cell.y, Math.Max(max.z, cell.z));
            if (cell.y != min.y || high.x - low.x >= MostCells || high.z - low.z >= MostCells)
            {
                // FindAll builds a new list, so the cube is missing from the grid while the
                // caller's list still has it.
                YLog.Error($"A room has no place for a cube at {cell}");
                return false;
            }
            (min, max) = (low, high);
            return true;
        });
    }

    /// <summary>After cubes came, went or moved. The grid is empty then: place the furniture anew.</summary>
    public void ChangeSize(List<RoomSpaceInfo> records)
    {
        // Comes first: the size and range stored below are read from the new grid, and the walls
        // are put up on it.
        SetRoomSize(records);
        // Copies size and range into the room's data. Without data this is skipped and the rest
        // still runs.
        if (Store is { } store)
            (store.RoomSize, store.RoomRange) = (RoomMax - RoomMin, RoomRange);
        if (World?.GetCRoomSpace(SpaceId) is { } spaces)
        {
            // Brings the items in step with the records before RefreshAllWalls goes through them;
            // otherwise a new cube would get no walls and a removed one would still be asked.
            spaces.SetRoomSpaceInfo();
            spaces.RefreshAllWalls();
        }
        Messenger.Broadcast(MsgType.OnRoomSpaceChange);
    }

    /// <summary>
    /// Does nothing while there are no cells, as do the other three wall methods.
    /// </summary>
    public void AddLeftWall(Cells cell, string wallInsId) => _roomCell?.AddLeftWall(cell, wallInsId);
    public void AddRightWall(Cells cell, string wallInsId) => _roomCell?.AddRightWall(cell, wallInsId);
    public void RemoveLeftWall(Cells cell) => _roomCell?.RemoveLeftWall(cell);
    public void RemoveRightWall(Cells cell) => _roomCell?.RemoveRightWall(cell);

    public bool Place(string id, FurniturePlacement placement, GridItemConf conf, bool strict)
    {
        // Comparing with true turns a missing grid into a plain false, the same answer as for a
        // refused placement.
        bool isPlaced = _roomGrid?.Place(id, placement, conf, strict) == true;
        LimitCamera();
        return isPlaced;
    }

    /// <summary>
    /// Lays down a whole set. Both out sets are null when there is no grid, so look at them only
    /// after checking for that.
    /// </summary>
    public bool Place(GridItemSet set, out HashSet<string> placed, out HashSet<string> dropped)
    {
        placed = dropped = null;
        if (_roomGrid == null)
            return false;
        bool isPlaced = _roomGrid.Place(set, out placed, out dropped);
        LimitCamera();
        return isPlaced;
    }

    /// <summary>
    /// The second parameter is ignored; whatever a caller passes there changes nothing.
    /// </summary>
    public void Remove(string id, int _ = 0)
    {
        _roomGrid?.Remove(id);
        LimitCamera();
    }

    // Where the camera may go there follows from what stands there.
    void LimitCamera()
    {
        // Rooms of another type, or without data, leave the camera's limits alone.
        if (Store?.RoomType == App.RoomType.POI)
            RoomCameraComponent.LimitRect(null);
    }

    /// <summary>
    /// Gives null without a grid, where RemoveJustOne and Rotate below throw.
    /// </summary>
    public GridItemSet RemoveStrict(string id) => _roomGrid?.RemoveStrict(id);
    public void RemoveJustOne(string id, out HashSet<string> dropped, out HashSet<string> moved) =>
        _roomGrid.RemoveJustOne(id, out dropped, out moved);
    public bool Rotate(string id, out HashSet<string> rotated, out HashSet<string> dropped) =>
        _roomGrid.Rotate(id, out rotated, out dropped);
    public FurniturePlacement FallDown(GridItemSet set, FurniturePlacement placement) => _roomGrid.FallDown(set, placement);
    public GridItemInfo GetInfo(string id) => _roomGrid.GetInfo(id);
    public bool IsInRoomGrid(string id) => _roomGrid.IsInRoomGrid(id);
    public bool Check(GridItemInfo info) => Check(info.Placement, info.Conf.Size, info.Conf.StackType);
    /// <summary>
    /// Keeps only the success flag of CheckFoundation; whatever else the result holds is lost here.
    /// </summary>
    public bool Check(FurniturePlacement placement, Cells size, StackType stackType) =>
        _roomGrid.CheckFoundation(placement, size, stackType).Succeed;
    public bool CheckSpace(Cells size, FurniturePlacement placement, StackType stackType) =>
        _roomGrid.CheckSpace(size, placement, false, stackType);
    public CshResult CheckSpace(GridItemSet set) => _roomGrid.CheckSpace(set);
    public bool IsVlideArena(Cells position, Cells globalSize) => _roomGrid.IsVlideArena(position, globalSize);
    public HashSet<string> CollectConflict(Cells size, FurniturePlacement placement, StackType stackType) =>
        _roomGrid.CollectConflict(size, placement, stackType);

    /// <summary>
    /// RoomCell takes the direction before isPier, the other way round than here, so mind the order
    /// when changing either.
    /// </summary>
    public RangeStrategy CheckRange(Cells size, FurniturePlacement placement, bool isPier, FaceDirection direction) =>
        _roomCell.CheckRange(size, placement, direction, isPier);

    /// <summary>
    /// For callers that have position, facing and rotation apart: packs them into a placement and
    /// asks as for something that is no pier. The facing belongs to the placement, the direction to
    /// the question.
    /// </summary>
    public RangeStrategy CheckRange(Cells size, Cells position, FaceDirection facing, ObjRotation rotation, FaceDirection direction) =>
        CheckRange(size, new() { Position = position, Direction = facing, Rotation = rotation }, false, direction);

    public bool CheckNearest(Cells size, FurniturePlacement placement, out Cells nearest) =>
        _roomCell.CheckNearest(size, placement, out nearest);
    public CellData GetCell(Cells cell) => _roomCell.GetCell(cell);

    /// <summary>What stands in one cube.</summary>
    public GridItemSet GetEntityInCell(Cells cell) => _roomGrid?.GetEntityInBound(
        GetBounds(new(cell.x * CGridPerCell, cell.y * CGridPerCell, cell.z * CGridPerCell), new(CGridPerCell, CGridPerCell, CGridPerCell)));

    public HashSet<string> GetEntityOnWall(IntBounds bounds, FaceDirection facing) => _roomGrid.GetEntityOnWall(bounds, facing);
    public RoomSpaceInfo GetBoothInitSpaceInfo() => Store?.GetBoothSpaceInfo();
    public (List<string> Walls, bool IsLeft) GetBehindWall(string id) => _roomGrid.GetBehindWall(id);
    public HashSet<string> VacateCandidateY(Cells size) => _roomGrid.VacateCandidateY(size);
    public HashSet<string> InteractCandidate(FurniturePlacement placement, GridItemConf conf) =>
        _roomGrid.InteractCandidate(placement, conf);

    /// <summary>Where a piece of furniture is meant to stand.</summary>
    public HashSet<string> InteractCandidate(string furnitureId) =>
        World?.GetCFurnitureData(furnitureId, SpaceId) is { FurnitureInfo: { } info, FurnitureConf: { } conf }
            ? InteractCandidate(PlacementOf(info), new() { Size = conf.size, StackType = conf.StackType }) : [];

    /// <summary>
    /// Takes over the three fields that make up a placement. The lookup by furniture id above uses
    /// it, and gives an empty set when the info or its configuration is missing.
    /// </summary>
    static FurniturePlacement PlacementOf(FurnitureInfo info) =>
        new() { Position = info.Position, Direction = info.Direction, Rotation = info.Rotation };

    public HashSet<string> PierCandidate(FurniturePlacement placement, GridItemConf conf) => _roomGrid.PierCandidate(placement, conf);
    public RayLand RayTest(Ray ray, FaceDirection direction) => _roomGrid.RayTest(ray, direction);
    public RayLand RayToGround(Ray ray, FaceDirection direction) => _roomGrid.RayToGround(ray, direction);
    /// <summary>
    /// Asked of the cells, while the two rays above are asked of the grid, which knows the
    /// furniture.
    /// </summary>
    public RayLand RayWall(Ray ray, FaceDirection direction, bool noYGround, bool requireWall) =>
        _roomCell.RayWall(ray, direction, noYGround, requireWall);
}
