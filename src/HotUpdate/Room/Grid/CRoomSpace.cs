/*
 * Keeps one item for each cube record of the room, and carries out adding and removing a cube.
 * Both take the same path: furniture outside the room is put aside, the record and its parts
 * change, the furniture's entities are destroyed, and CRoomGrid.ChangeSize builds an empty grid
 * and calls back into SetRoomSpaceInfo and RefreshAllWalls. Only then is furniture created again,
 * what hangs is hung anew, and the furniture outside returns last. Some lookups take a cube's own
 * index and others its place in the list; the two are not interchangeable.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>The cubes that a room is made of, with their walls and floors.</summary>
public class CRoomSpace(string uid) : RoomBaseComponent(uid)
{
    CRoomDataModuleData cRoomDataModuleData;

    /// <summary>Null until the room's data is there.</summary>
    public List<RoomSpaceItem> RoomSpaces { get; private set; }

    RoomDataModule Store => cRoomDataModuleData?.RoomDataModule;
    /// <summary>
    /// Looked up at each use and not kept. It needs World, which is not checked here.
    /// </summary>
    CRoomGrid Grid => World.GetCRoomGrid(SpaceId);

    public override void InitParam()
    {
        cRoomDataModuleData = World?.GetCRoomDataModuleData(SpaceId);
        RoomSpaceItem.LoadMat();
    }

    public override bool IsComplete() => RoomSpaces != null;

    /// <summary>One item for each record of the room. Records that are still the same objects keep theirs.</summary>
    public void SetRoomSpaceInfo()
    {
        // The list is made even when there are no records yet, and that is enough for IsComplete.
        RoomSpaces ??= [];
        if (Store?.RoomInfo?.GetSpaceInfos() is not { } records)
            return;
        // Drops only the items. The entities of walls and floor are destroyed in RemoveSpace.
        RoomSpaces.RemoveAll(item => !records.Contains(item.SpaceInfo));
        // AddSpace puts its item in the list before it calls ChangeSize, so the new record is
        // found here and gets no second item.
        foreach (var record in records)
            if (!RoomSpaces.Exists(item => item.SpaceInfo == record))
                RoomSpaces.Add(new(record, SpaceId));
    }

    /// <summary>Wherever cubes have no neighbour. The grid knows of them then, and the room can be furnished.</summary>
    public void RefreshAllWalls()
    {
        // A missing list counts as an empty one, and the grid is marked as ready all the same.
        foreach (var item in RoomSpaces ?? [])
            item.RefreshWall(SpaceId);
        if (Grid is { } grid)
            grid.IsInit = true;
    }

    /// <summary>Outlines one cube, and no other.</summary>
    public void SelectSpace(int index)
    {
        // An index that no cube has clears all outlines, since every item then takes the other
        // branch.
        foreach (var item in RoomSpaces ?? [])
            if (item.SpaceInfo?.Index == index)
                item.AddOutline();
            else
                item.RemoveOutline();
    }

    // By the cube's own index.
    public RoomSpaceItem GetRoomSpaceItem(int index) => RoomSpaces?.Find(item => item.SpaceInfo?.Index == index);
    public Vector3 GetArrowPos(int index) => GetRoomSpaceItem(index)?.GetArrowPos() ?? default;
    public (bool X, bool Z) IsHasDownLeftOrRightSpace(int index) => GetRoomSpaceItem(index)?.IsHasSpaceDownLeftOrRight() ?? default;
    /// <summary>
    /// An unknown index gives the default position, which a cube at the origin gives as well.
    /// </summary>
    public Cells GetSpacePosIndex(int index) => GetRoomSpaceItem(index)?.SpaceInfo.Position ?? default;

    public int GetRoomSpacesCount() => RoomSpaces?.Count ?? 0;

    // By the place in the list.
    public (bool Left, bool Right) IsHasLeftOrRightWall(int at)
    {
        // Without a list both answers are false. An item reports neighbours, and a wall stands
        // where there is none: (true, false) from the item becomes (false, true).
        if (RoomSpaces == null)
            return default;
        var (left, right) = RoomSpaces[at].IsHasSpaceLeftOrRight();
        return (!left, !right);
    }

    public WallInfo GetWallInfo(int at, bool isLeft) => RoomSpaces[at].GetWallInfo(isLeft);
    public bool IsHasOrigment(int at, bool isLeft) => RoomSpaces[at].IsHasOrigment(isLeft);
    public Cells GetSpacePos(int at) => RoomSpaces?[at].SpaceInfo.Position ?? default;

    /// <summary>Beside the others, with walls and floor like the nearest one's. Null when the room has as many as it may.</summary>
    public void AddSpace(out RoomSpaceInfo addSpace)
    {
        // Set first, so that the early return below leaves the caller with null.
        addSpace = null;
        // An empty room is refused too: the new cube needs a last one for its index and a near one
        // to copy from.
        if (Store is not { RoomInfo: { } room } store || room.GetSpaceInfos() is not { Count: > 0 } records
            || records.Count >= store.MaxSpaceCount)
            return;
        Grid.RemoveAllOutRoomFurniture();
        // Asked before the new record joins the list, so the nearest cube can't be the new one
        // itself.
        var position = store.GetNewSpacePos(records);
        // Counts on from the last cube's index, not from the number of cubes: after a last index
        // of 6 comes 7, even in a room of three.
        var (index, near) = (store.GetLastCube().Index + 1, store.GetNearCube(position, records));
        // The caller gets the very object that goes into the room's records, not a copy.
        var made = addSpace = new()
        {
            Index = index, Position = position,
            WallLeft = store.GetNewLeftWall(near, index), WallRight = store.GetNewRightWall(near, index),
                Floor = store.GetNewFloor(near, index),
            RealWallLeftObjectId = near.RealWallLeftObjectId, RealWallRightObjectId = near.RealWallRightObjectId,
                RealFloorObjectId = near.RealFloorObjectId,
        };
        // Must come before PutWallBack, which is given just the indices and the room's id, not the
        // record.
        records.Add(made);
        // Where the other one has photos there is a usual wall.
        for (int wall = 0; wall < 2; wall++)
            RoomTool.PutWallBack(new() { spaceIndex = index, wallIndex = wall }, SpaceId);
        var item = new RoomSpaceItem(made, SpaceId);
        (RoomSpaces ??= []).Add(item);
        foreach (var part in (RoomObjInfo[])[made.Floor, made.WallLeft, made.WallRight])
            if (part != null)
                Create(part);
        item.SyncPos(made.Position, false, default);

        var furniture = OnGrid(room);
        // Photo walls keep their entities: taken out of this list, they are neither destroyed nor
        // restored below. The list is a fresh one, so the room's own records are untouched.
        furniture.RemoveAll(f => World.GetCPhotoWallData(f.object_id, SpaceId) != null);
        // Only entities go. The records stay in the list and serve to create them again on the new
        // grid.
        foreach (var info in furniture)
            World.DestroyEntity(UidOf(info));
        Grid.ChangeSize(records);
        // Furniture for which the store finds a dynamic info is not created again by this loop.
        foreach (var info in furniture)
            if (store.GetDynamicInfoByInteractFurnitureId(info.object_id) == null)
                Restore(info);
        // Needs the new walls, which ChangeSize has put up by now.
        HangAnew();

        store.CurSelectSpaceIndex = index;
        SelectSpace(index);
        Grid.PlaceAllOutRoomFurniture();
    }

    /// <summary>
    /// A new list from three sources, any of which may be null. Callers can remove from it freely.
    /// </summary>
    static List<FurnitureInfo> OnGrid(IRoomInfo room) =>
        [.. room.GetAllFurnitureInfos() ?? [], .. room.GetAllCubeFurnitureInfos() ?? [], .. room.GetAllWindowFurnitureInfos() ?? []];

    /// <summary>
    /// Records carry object ids, while the world and the grid go by entity uids; comparing the two
    /// needs this step.
    /// </summary>
    string UidOf(RoomObjInfo info) => RoomEntityFactory.GetEntityUid(SpaceId, info.object_id);

    void Create(RoomObjInfo info) => RoomEntityFactory.CreateFurnitureEntity(info.object_id, SpaceId, info.asset_id, false);

    void Restore(FurnitureInfo info)
    {
        var placement = new FurniturePlacement { Position = info.Position, Rotation = info.Rotation, Direction = info.Direction };
        // A piece without a configuration is treated like one without space: logged and given
        // back.
        if (RoomNewDataUtil.GetConf(info.asset_id) is { } conf && Grid.CheckSpace(conf.size, placement, conf.StackType))
        {
            Create(info);
            return;
        }
        YLog.Error($"error can not place!!!{info.object_id}");
        // Back to its owner, who couldn't reach it any more.
        RoomTool.DeleteFurniture(SpaceId, info.object_id);
    }

    // Things whose wall is gone find another one, or go back to their owner.
    void HangAnew()
    {
        // The grid returns the uids of what found no wall, and DeleteFurniture wants object ids.
        foreach (string uid in Grid.HangAnew())
            RoomTool.DeleteFurniture(SpaceId, RoomEntityFactory.GetObjectIdByUID(uid));
    }

    /// <summary>With its walls, its floor and all that stands in it.</summary>
    public void RemoveSpace(RoomSpaceInfo spaceInfo, out List<string> removedOther, out List<string> removedFurniture)
    {
        (removedOther, removedFurniture) = ([], []);
        if (Store?.RoomInfo is not { } room || room.GetSpaceInfos() is not { } records)
            return;
        // Changes the room's own list, the same one that ChangeSize gets further down.
        records.Remove(spaceInfo);
        if (GetRoomSpaceItem(spaceInfo.Index) is not { } item)
            return;
        Grid.RemoveAllOutRoomFurniture();
        RoomSpaces.Remove(item);
        foreach (var part in (RoomObjInfo[])[spaceInfo.WallRight, spaceInfo.WallLeft, spaceInfo.Floor])
        {
            if (part == null)
                continue;
            removedOther.Add(part.object_id);
            World.DestroyEntity(UidOf(part));
        }
        (spaceInfo.WallRight, spaceInfo.WallLeft, spaceInfo.Floor) = (null, null, null);

        var furniture = OnGrid(room);
        // Has to be asked before the entities go and ChangeSize empties the grid; afterwards
        // nobody could tell what stood in the cube.
        var inside = Grid.GetEntityInCell(FurnitureHelper.SpacePos2CellPos(spaceInfo))?.All().ToHashSet() ?? [];
        foreach (var info in furniture)
            World.DestroyEntity(UidOf(info));
        Grid.ChangeSize(records);
        // Runs from last to first, so removedFurniture is in reverse: of A, B, C with A and C
        // inside, it holds C, A. What stays is created without the CheckSpace that AddSpace makes.
        for (int i = furniture.Count - 1; i >= 0; i--)
            if (inside.Contains(UidOf(furniture[i])))
                removedFurniture.Add(furniture[i].object_id);
            else
                Create(furniture[i]);
        foreach (string id in removedFurniture)
            RoomTool.DeleteFurniture(SpaceId, id);
        // What finds no wall here is deleted too, but does not appear in removedFurniture.
        HangAnew();
        Grid.PlaceAllOutRoomFurniture();
    }
}
