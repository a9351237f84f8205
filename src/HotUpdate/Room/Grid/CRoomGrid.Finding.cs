/*
 * Finds places for furniture and ornaments when the wanted one is taken or gone. Furniture is
 * searched for in _roomGrid, mostly near its old place; a thing already on the grid is taken off
 * first, so that its own cells don't block it. Ornaments aren't searched for there: they are known
 * by cube and wall index, and RandomPlaceOrnament looks through the walls.
 * RemoveAllOutRoomFurniture and PlaceAllOutRoomFurniture belong together, as the second reads the
 * records that the first leaves. GetOffset and GetThick only measure.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

// Places that the room finds itself.
public partial class CRoomGrid
{
    /// <summary>
    /// The position is the lowest corner, and the size is turned into the room's axes before it is
    /// halved: a corner at (4, 0, 8) with a turned size of (2, 2, 4) gives (5, 1, 10).
    /// </summary>
    static Vector3 CenterOf(FurniturePlacement placement, Cells size) =>
        placement.Position.ToVector() + GridHelper.GetGlobalSize(placement.Direction, size, placement.Rotation).ToVector() / 2;

    /// <summary>Near <paramref name="cp"/> when asked for, else anywhere.</summary>
    public bool TryRandomPosition(GridItemSet gridItemSet, Cells size, StackType stackType, FurniturePlacement cp,
        FaceDirection faceDirection, ObjRotation? rotation, bool nearest, out FurniturePlacement placement, bool onlyGround,
            Cells checkSize) =>
        _roomGrid.TryRandomPosition(gridItemSet.ChildrenInfo, gridItemSet.RootInfo.Placement, size, faceDirection, rotation, stackType,
            onlyGround, nearest ? CenterOf(cp, size) : null, false, out placement, checkSize);

    /// <summary>
    /// There, or as near as it can stand. What it may replace doesn't count, what is to be avoided counts as if it stood there.
    /// Without any place nothing changes; read from the grid where it went.
    /// </summary>
    public bool TryPlaceHard(string entityId, Cells size, StackType stackType, FurniturePlacement placement, IEnumerable<string> replaced,
        IEnumerable<GridItemInfo> avoid, FaceDirection faceDirection, bool onlyGround)
    {
        var conf = new GridItemConf { Size = size, StackType = stackType };
        // Everything up to EndContext happens inside this context, which takes the replaced things
        // out and the avoided ones in.
        var context = _roomGrid.StartContext(replaced, avoid);
        bool isPlaced = false;
        // EndContext must run even if a search throws; isPlaced is still false then, so the
        // attempt is undone.
        try
        {
            // Each step runs only if the one before failed: the wanted place, the nearest one with
            // the same rotation, then the nearest one with any rotation.
            isPlaced = _roomGrid.Place(entityId, placement, conf, false)
                || FindNear(placement.Rotation, out var found) && _roomGrid.Place(entityId, found, conf, false)
                || FindNear(null, out found) && _roomGrid.Place(entityId, found, conf, false);
            if (isPlaced)
                LimitCamera();
            return isPlaced;
        }
        finally
        {
            _roomGrid.EndContext(context, isPlaced);
            // Something that was avoided may have stood in its old place until now.
            if (!isPlaced)
                foreach (var info in context.Removed ?? [])
                    _roomGrid.AddEntity(info.Id, info.Placement, info.Conf);
        }

        bool FindNear(ObjRotation? rotation, out FurniturePlacement found)
        {
            // Both flags together mean either wall, but a size can only be turned for one
            // direction. FaceX stands in for the centre alone; the search itself still uses
            // faceDirection.
            bool isAnyWall = placement.Direction == (FaceDirection.FaceX | FaceDirection.FaceZ);
            var center = CenterOf(isAnyWall ? placement with { Direction = FaceDirection.FaceX } : placement, size);
            return _roomGrid.TryRandomPosition(null, default, size, faceDirection, rotation, stackType, onlyGround, center, false,
                out found, default);
        }
    }

    /// <summary>
    /// What can't turn on the spot turns beside it, no further away than it is long. False when there is no room for that; then nothing
    /// changes.
    /// </summary>
    public bool RotateAside(string id, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        (rotated, dropped) = ([], []);
        // Things on walls, and ids that aren't on the grid, end here with two empty sets.
        if (!IsInRoomGrid(id) || GetInfo(id).Placement.Direction != FaceDirection.FaceY)
            return false;
        var set = RemoveStrict(id);
        // Turn changes the set itself, so the root and a copy of the children are kept for putting
        // everything back.
        var (root, children, isFound) = (set.RootInfo, set.ChildrenInfo.ToArray(), false);
        var size = root.Conf.Size;
        // Turns add up, so the rounds try one, two and three turns from the start, and the first
        // that finds room ends the loop.
        for (int turn = 1; turn < 4 && !isFound; turn++)
        {
            _roomGrid.Turn(set);
            var placement = set.RootInfo.Placement;
            // Distance is measured in cells between the two corners. A thing of 2 by 6 may move 6:
            // a place (3, 0, 4) away is 5 off and is taken, one (6, 0, 3) away is about 6.7 off
            // and is refused.
            isFound = TryRandomPosition(set, size, root.Conf.StackType, placement, FaceDirection.FaceY, placement.Rotation, true, out var found,
                false, default) && (found.Position - placement.Position).ToVector().Length() <= Math.Max(size.x, size.z);
            if (isFound)
                set.SetPosition(found.Position);
        }
        if (isFound)
        {
            rotated = [.. set.RootAndChildren()];
        }
        else
        {
            set.RootInfo = root;
            for (int i = 0; i < children.Length; i++)
                set.ChildrenInfo[i] = children[i];
        }
        // Needed in both cases, since the set was taken off above: it goes to the new place or
        // back to the old one. A null lost leaves dropped as the empty set.
        Place(set, out _, out var lost);
        dropped = lost ?? dropped;
        return isFound;
    }

    /// <summary>
    /// Any missing link gives an empty list, so the two loops below do nothing.
    /// </summary>
    List<FurnitureInfoOutRoom> OutRoomFurniture => Store?.GetRoomInfo<RoomInfoNew>()?.AllFurnitureOffRoom ?? [];

    /// <summary>Off the grid; the records stay.</summary>
    public void RemoveAllOutRoomFurniture()
    {
        foreach (var info in OutRoomFurniture)
            Remove(RoomEntityFactory.GetEntityUid(SpaceId, info.object_id));
    }

    /// <summary>Back, each as near to its old place as it can stand.</summary>
    public void PlaceAllOutRoomFurniture()
    {
        foreach (var info in OutRoomFurniture)
        {
            if (World.GetCFurnitureData(info.object_id, SpaceId)?.FurnitureConf is not { } conf
                || World.GetCFurnitureTransform(info.object_id, SpaceId) is not { } transform)
                continue;
            var facing = (FaceDirection)conf.faceDirection;
            // What stands on the floor may be turned to fit; what hangs is searched for without a
            // turn.
            ObjRotation? rotation = facing == FaceDirection.FaceY ? null : ObjRotation.Zero;
            if (!TryRandomPosition(new(), conf.size, conf.StackType, PlacementOf(info), facing, rotation, true, out var found, false,
                default))
                continue;
            (info.Position, info.Rotation, info.Direction) = (found.Position, found.Rotation, found.Direction);
            transform.SetFurnitureInfo();
        }
    }

    /// <summary>After walls went: what hung there goes to the nearest place that it can hang on. Answers what found none.</summary>
    public List<string> HangAnew()
    {
        List<string> lost = [];
        foreach (string uid in World.RoomEntityMgr.GetAllFurnitureEntitiy(SpaceId).Keys)
        {
            // Only a definite FaceX or FaceZ counts as hanging; what stands on the floor is left
            // alone.
            if (!IsInRoomGrid(uid) || GetInfo(uid) is not { Placement.Direction: FaceDirection.FaceX or FaceDirection.FaceZ } info)
                continue;
            // Taken off and placed again at the same spot: this tests whether the place still
            // holds it. If it does, nothing else has to change.
            Remove(uid);
            if (Place(uid, info.Placement, info.Conf, true))
                continue;
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            if (World.GetCFurnitureData(id, SpaceId) is { FurnitureConf: { } conf } data && TryRandomPosition(new(), info.Conf.Size,
                info.Conf.StackType, info.Placement, (FaceDirection)conf.faceDirection, ObjRotation.Zero, true, out var found, false, default)
                && Place(uid, found, info.Conf, true))
            {
                // The grid already has the new place through Place; the data and the view have to
                // follow.
                data.Placement = found;
                World.GetCFurnitureView(id, SpaceId)?.SyncPos(uid, true);
            }
            else
            {
                // By now it is off the grid, and it stays off; the caller gets its uid.
                lost.Add(uid);
            }
        }
        // Ornaments keep their wall if it still stands. A new wall is written into the record at
        // once, so the next ornament in the loop sees it as taken. The copy keeps the loop apart
        // from the room's own list.
        foreach (var ornament in Store.RoomInfo.GetAllOrnamentInfos()?.ToArray() ?? [])
            if (HasWall(ornament))
                continue;
            else if (RandomPlaceOrnament(ornament.object_id, out int index, out bool isLeft))
                (ornament.SpaceIndex, ornament.wallIndex) = (index, isLeft ? 0 : 1);
            else
                lost.Add(RoomEntityFactory.GetEntityUid(SpaceId, ornament.object_id));
        return lost;
    }

    /// <summary>
    /// Wall index 0 is the cell's ZWall, any other its XWall. A photo wall with the same indexes
    /// counts too; a missing cube or cell means no wall.
    /// </summary>
    bool HasWall(OrnamentInfo ornament) => Store.GetSpaceInfoByIndex(ornament.SpaceIndex) is { } cube
        && GetCell(FurnitureHelper.SpacePos2CellPos(cube)) is { } cell
        && (!string.IsNullOrEmpty(ornament.wallIndex == 0 ? cell.ZWall : cell.XWall)
            || GetPhotoWallIndexs().Exists(w => w.spaceIndex == ornament.SpaceIndex && w.wallIndex == ornament.wallIndex));

    /// <summary>A wall without another ornament; a photo wall when there is no other.</summary>
    public bool RandomPlaceOrnament(string id, out int spaceIndex, out bool isLeft)
    {
        (spaceIndex, isLeft) = (0, false);
        if (Store?.RoomInfo is not { } room)
            return false;
        if (room.GetAllOrnamentInfos() == null)
            room.CreateAllOrnamentInfos();
        var ornaments = room.GetAllOrnamentInfos();
        // Looks only at height 0, by x and then z, and takes the first free wall, not the nearest.
        // The upper limits are not included.
        for (int x = _roomCell.CellMinX; x < _roomCell.CellMaxX; x++)
            for (int z = _roomCell.CellMinZ; z < _roomCell.CellMaxZ; z++)
            {
                if (_roomCell.Cell(x, 0, z) is not { } cell
                    || Store.GetSpaceInfoByPosition(new(x * RoomCell.CGridPerCell, 0, z * RoomCell.CGridPerCell)) is not { } space)
                    continue;
                // The left wall, index 0, wins when both are free; the right one is looked at only
                // if the left isn't.
                bool hasLeft = IsFree(cell.ZWall, space.Index, 0);
                if (!hasLeft && !IsFree(cell.XWall, space.Index, 1))
                    continue;
                (spaceIndex, isLeft) = (space.Index, hasLeft);
                return true;
            }
        foreach (var wall in GetPhotoWallIndexs())
            if (!ornaments.Exists(o => o.SpaceIndex == wall.spaceIndex && o.wallIndex == wall.wallIndex))
            {
                (spaceIndex, isLeft) = (wall.spaceIndex, wall.wallIndex == 0);
                return true;
            }
        return false;

        // The ornament's own record doesn't count, so it may be given the wall that it already
        // has.
        bool IsFree(string wall, int index, int wallIndex) => !string.IsNullOrEmpty(wall)
            && !ornaments.Exists(o => o.SpaceIndex == index && o.wallIndex == wallIndex && o.object_id != id);
    }

    /// <summary>The walls of this room that show photos.</summary>
    public List<FurnitureWallIndex> GetPhotoWallIndexs()
    {
        var walls = new List<FurnitureWallIndex>();
        // The search goes over entities of other rooms too, hence the check of the space id.
        foreach (string uid in World.EntityManager.GetAllEntitiesByCompoentTypes([nameof(CPhotoWallData)]))
            if (RoomEntityFactory.GetSpaceIdByUID(uid) == SpaceId
                && RoomNewDataUtil.GetFurnitureInfo(Store?.RoomInfo, RoomEntityFactory.GetObjectIdByUID(uid)) is { } info
                && RoomTool.FindPhotoWall(info) is { } wall)
                walls.Add(new() { spaceIndex = wall.spaceIndex, wallIndex = wall.wallIndex });
        return walls;
    }

    /// <summary>In cells: how far what hangs on things is drawn from its place, since those are thinner than the cells they take.</summary>
    public Vector3 GetOffset(string id, bool isNote)
    {
        if (!_roomGrid.IsInRoomGrid(id))
            return default;
        var facing = _roomGrid.GetInfo(id).Placement.Direction;
        if (facing is not (FaceDirection.FaceX or FaceDirection.FaceZ))
            return default;
        // Starts below 0 so that a parent at depth 0 counts. Later ones count only if they are
        // deeper than the last one counted: of the depths 0, 0 and 2, in that order, the first and
        // third add up.
        int furthest = -1;
        float sum = 0;
        foreach (var parent in _roomGrid.GetParent(id))
        {
            if (World?.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(parent.Id), SpaceId)?.FurnitureConf is not { } conf)
                continue;
            var (cells, thickness) = GetThick(facing, parent.Placement.Rotation, parent.Placement.Direction, conf);
            int depth = facing == FaceDirection.FaceX ? parent.Placement.Position.x : parent.Placement.Position.z;
            // A thickness of about 0 is passed over; otherwise the whole depth in cells would be
            // subtracted.
            if (MathF.Abs(thickness) < 0.0001f || depth <= furthest)
                continue;
            furthest = depth;
            // A parent that takes 2 cells but is 0.4 thick adds 0.4 - 0.5 = -0.1; the factor 4
            // below turns that into -0.4 cells.
            sum += thickness - cells * 0.25f;
        }
        return facing == FaceDirection.FaceX ? new(sum * 4, 0, 0) : new(0, 0, sum * 4);
    }

    /// <summary>What a thing measures towards <paramref name="direction"/>: in cells, and truly.</summary>
    public static (int Cells, float Thickness) GetThick(FaceDirection direction, ObjRotation parentRot, FaceDirection parentDir,
        FurnitureConf conf)
    {
        if (direction == FaceDirection.FaceY)
            return (conf.ySize, conf.thickness);
        // A parent on the floor is treated as lying along X when it isn't turned. Null stands for
        // directions that are neither X nor Z, combined flags among them.
        bool? isAlongX = IsX(direction), isParentX = parentDir == FaceDirection.FaceY ? true : IsX(parentDir);
        if (isAlongX == null || isParentX == null)
        {
            YLog.Error($"GetThick not implemented for direction: {direction} with oriSize: {conf.xSize}, {conf.ySize}, {conf.zSize} "
                + $"and parentRot: {parentRot}.");
            return default;
        }
        bool isStraight = parentRot is ObjRotation.Zero or ObjRotation.Turn2;
        // Unturned on the floor, FaceX compares true with true and gives the x size, while FaceZ
        // gives the z size. After a turn that is neither Zero nor Turn2 the two change places.
        return isStraight == (isAlongX == isParentX) ? (conf.xSize, conf.thickness) : (conf.zSize, conf.zThickness);

        static bool? IsX(FaceDirection facing) => facing switch
        {
            FaceDirection.FaceX or FaceDirection.FaceXB => true,
            FaceDirection.FaceZ or FaceDirection.FaceZB => false,
            _ => null,
        };
    }
}
