/*
 * Adds, removes and copies what a room contains, and reports which ids are in use. Furniture lives
 * in separate lists by kind, so adding chooses a list by configuration while removing by id tries
 * them all. Walls and floors belong to a cube as a pair of part and real object id, and both
 * halves must be changed together. CurSelectSpaceIndex decides which cube RemoveOtherObj strips
 * and whose parts GetSelectedIds reports; setting it broadcasts the ids anew, whereas the methods
 * that add or remove leave that to their caller.
 */
using System.Collections.Generic;
using System.Linq;

// Things, cubes and what is chosen.
public partial class RoomDataModule
{
    /// <summary>
    /// Compared with a configuration's functionType; such things are kept in AllFurnitureOffRoom.
    /// </summary>
    const int Block = 22;

    int _curSelectSpaceIndex;

    public int CurSelectSpaceIndex
    {
        get => _curSelectSpaceIndex;
        // The field is set before the broadcast because GetSelectedIds reads it. Setting the same
        // value again broadcasts again.
        set
        {
            _curSelectSpaceIndex = value;
            BroadcastSelectedIds();
        }
    }

    /// <summary>
    /// The id doesn't tell the kind, so each list is tried; one that is missing or lacks the id
    /// stays unchanged.
    /// </summary>
    public void Remove(string objectId)
    {
        RemoveLightWindow(objectId);
        RemoveCommonFurniture(objectId);
        RemoveCube(objectId);
        RemoveVip(objectId);
        RemoveFurnitureOutRoom(objectId);
    }

    public void RemoveLightWindow(string objectId) => RoomInfo?.GetAllWindowFurnitureInfos()?.RemoveAll(f => f.object_id == objectId);
    public void RemoveCommonFurniture(string objectId) => RoomInfo?.GetAllFurnitureInfos()?.RemoveAll(f => f.object_id == objectId);
    public void RemoveCube(string objectId) => RoomInfo?.GetAllCubeFurnitureInfos()?.RemoveAll(f => f.object_id == objectId);

    public void RemoveVip(string objectId)
    {
        var ornaments = RoomInfo?.GetAllOrnamentInfos();
        if (ornaments?.Find(o => o.object_id == objectId) is { } ornament)
            ornaments.Remove(ornament);
    }

    public void RemoveFurnitureOutRoom(string objectId)
    {
        // RemoveAll runs once, in the initializer; the loop then sends one message per removed
        // entry, and none when nothing matched.
        for (int removed = GetRoomInfo<RoomInfoNew>()?.AllFurnitureOffRoom?.RemoveAll(f => f.object_id == objectId) ?? 0; removed > 0; removed--)
            Messenger.Broadcast(MsgType.OnRoomSpaceChange);
    }

    /// <summary>What a room has one of, or the chosen cube.</summary>
    public void RemoveOtherObj(ItemCategory category)
    {
        // The background belongs to the room, so it is handled before a chosen cube is required.
        if (category == ItemCategory.OutEnvColor)
        {
            if (GetRoomInfo<RoomInfoNew>() is { } info)
                info.BackGround = null;
            return;
        }
        if (GetSpaceInfoByIndex(CurSelectSpaceIndex) is not { } space)
            return;
        switch (category)
        {
            // Colour and covering share one part, so removing either clears the wall and its real
            // id together. GetSelectedIds reports a part just when both are present.
            case ItemCategory.LeftWallColor or ItemCategory.LeftWall:
                (space.WallLeft, space.RealWallLeftObjectId) = (null, null);
                break;
            case ItemCategory.RightWallColor or ItemCategory.RightWall:
                (space.WallRight, space.RealWallRightObjectId) = (null, null);
                break;
            case ItemCategory.NewFloorColor or ItemCategory.NewFloor:
                (space.Floor, space.RealFloorObjectId) = (null, null);
                break;
        }
    }

    /// <summary>Into the list of its kind, once.</summary>
    public void AddFurnitureInfos(FurnitureConf conf, FurnitureInfo record)
    {
        if (RoomInfo is not { } info)
            return;
        // The order of the cases matters: the furniture types named first win, and functionType is
        // looked at for the remaining ones alone. The strings must match the enum members' names
        // exactly.
        switch (conf.furnitureType)
        {
            case nameof(FURNITURETYPE.cube):
                // The getter can return null before the list exists, so it is created first and
                // then fetched again.
                if (info.GetAllCubeFurnitureInfos() == null)
                    info.CreateAllCubeFurnitureInfos();
                AddOnce(info.GetAllCubeFurnitureInfos(), record);
                break;
            case nameof(FURNITURETYPE.lightwindows) or nameof(FURNITURETYPE.windows):
                if (info.GetAllWindowFurnitureInfos() == null)
                    info.CreateAllWindowFurnitureInfos();
                AddOnce(info.GetAllWindowFurnitureInfos(), record);
                break;
            case nameof(FURNITURETYPE.ornament):
                AddOrnamentInfos(record);
                break;
            case var _ when conf.functionType == Block:
                // In another kind of room the record is dropped; it doesn't fall through to the
                // common furniture.
                if (info is not RoomInfoNew room)
                    return;
                AddOnce(room.AllFurnitureOffRoom ??= [], record);
                // Sent even if AddOnce found the id already present.
                Messenger.Broadcast(MsgType.OnRoomSpaceChange);
                break;
            default:
                if (info.GetAllFurnitureInfos() == null)
                    info.CreateAllFurnitureInfos();
                AddOnce(info.GetAllFurnitureInfos(), record);
                break;
        }
    }

    public void AddOrnamentInfos(FurnitureInfo record)
    {
        if (RoomInfo is not { } info)
            return;
        if (info.GetAllOrnamentInfos() == null)
            info.CreateAllOrnamentInfos();
        AddOnce(info.GetAllOrnamentInfos(), record);
    }

    /// <summary>
    /// A record that isn't of the list's type is passed over silently. For a known object_id the
    /// stored entry stays and isn't updated from the new record.
    /// </summary>
    static void AddOnce<T>(List<T> list, FurnitureInfo record) where T : FurnitureInfo
    {
        if (record is T item && !list.Exists(f => f.object_id == record.object_id))
            list.Add(item);
    }

    public RoomSpaceInfo GetSpaceInfoByIndex(int index) => RoomInfo?.GetSpaceInfos()?.Find(s => s.Index == index);
    public bool IsHasSpace(Cells cell) => RoomInfo?.GetSpaceInfos()?.Exists(s => s.Position == cell) == true;
    /// <summary>
    /// Leaves out one cube by index, so that a cube being placed doesn't collide with itself.
    /// </summary>
    public bool IsHasSpace(Cells cell, int otherThan) => RoomInfo?.GetSpaceInfos()?.Exists(s => s.Index != otherThan && s.Position == cell) == true;

    /// <summary>As if a cube had moved already.</summary>
    public bool IsHasSpace(Cells cell, Cells origin, Cells target) => cell != origin && (cell == target || IsHasSpace(cell));

    /// <summary>-1 where there is none.</summary>
    public int GetSpaceIndex(Cells cell) => RoomInfo?.GetSpaceInfos()?.Find(s => s.Position == cell)?.Index ?? -1;

    /// <summary>The chosen cube, or the first.</summary>
    public int SelectOneRoom() => GetSpaceInfoByIndex(CurSelectSpaceIndex)?.Index ?? RoomInfo?.GetSpaceInfos()?.FirstOrDefault()?.Index ?? 0;

    /// <summary>
    /// Copies one part from the source cube to the target. The copied part gets an object id made
    /// for the target's index, while the real id is carried over unchanged.
    /// </summary>
    public void SpaceInfoApply2(ItemCategory category, RoomSpaceInfo source, RoomSpaceInfo target)
    {
        switch (category)
        {
            case ItemCategory.LeftWallColor or ItemCategory.LeftWall:
                (target.WallLeft, target.RealWallLeftObjectId) = (GetNewLeftWall(source, target.Index), source.RealWallLeftObjectId);
                break;
            case ItemCategory.RightWallColor or ItemCategory.RightWall:
                (target.WallRight, target.RealWallRightObjectId) = (GetNewRightWall(source, target.Index), source.RealWallRightObjectId);
                break;
            case ItemCategory.NewFloorColor or ItemCategory.NewFloor:
                (target.Floor, target.RealFloorObjectId) = (GetNewFloor(source, target.Index), source.RealFloorObjectId);
                break;
        }
    }

    public WallInfo GetNewLeftWall(RoomSpaceInfo source, int index) => CopyWall(source.WallLeft, source.RealWallLeftObjectId, index);
    public WallInfo GetNewRightWall(RoomSpaceInfo source, int index) => CopyWall(source.WallRight, source.RealWallRightObjectId, index);

    /// <summary>
    /// A missing wall yields null, so applying it also clears the target's wall. The copy belongs
    /// to the current user, whoever owned the source.
    /// </summary>
    static WallInfo CopyWall(WallInfo wall, string realId, int index) => wall == null ? null : new()
    {
        asset_id = wall.asset_id, colorParam = wall.colorParam,
        object_id = FurnitureHelper.GetNewObjectId(realId, index), owner_userid = DataManager.GetMyUid(),
    };

    public FloorInfo GetNewFloor(RoomSpaceInfo source, int index)
    {
        // Unlike a wall, a missing floor is replaced by the default one, so the target still gets
        // a floor.
        var floor = source.Floor ?? RoomConst.GetDefaultNewFloorFurnitureInfo();
        return new()
        {
            asset_id = floor.asset_id, colorParam = floor.colorParam,
            object_id = FurnitureHelper.GetNewObjectId(source.RealFloorObjectId, index), owner_userid = DataManager.GetMyUid(),
        };
    }

    public FurnitureInfo GetNoteBoardFurnitureInfo(string userId) => GetRoomInfo<RoomInfoNew>()?.GetNoteBoardFurnitureInfo(userId);

    /// <summary>
    /// Keeps the ids unique, so that a single removal is enough.
    /// </summary>
    public void AddPhotoWallObjectId(string objectId)
    {
        if (!PhotoWallObjectIds.Contains(objectId))
            PhotoWallObjectIds.Add(objectId);
    }

    public void RemovePhotoWallObjectId(string objectId) => PhotoWallObjectIds.Remove(objectId);
    public bool IsContainPhotoWallObjectId(string objectId) => PhotoWallObjectIds.Contains(objectId);

    /// <summary>Ids of what is in use, for the cards of the menus.</summary>
    public HashSet<string> GetSelectedIds()
    {
        // The vip ids are the start, and everything below is added to the same set, which removes
        // duplicates.
        var ids = GetSelectedVipIds();
        AddAll(RoomInfo?.GetAllFurnitureInfos());
        AddAll(RoomInfo?.GetAllCubeFurnitureInfos());
        AddAll(RoomInfo?.GetAllWindowFurnitureInfos());
        if (RoomInfo is RoomInfoNew info)
        {
            AddAll([info.BackGround, info.Climate]);
            AddAll(info.Light);
            // Music entries can have an empty id, which AddAll would let through, as it drops null
            // alone.
            AddAll(info.BackgroundMusic?.Where(m => !string.IsNullOrEmpty(m.object_id)));
            AddAll(info.AllFurnitureOffRoom);
        }
        // A room without a cube list shows the default walls and floor as chosen, except for old
        // users, who get none.
        if (RoomInfo?.GetSpaceInfos() == null)
        {
            if (!IsOldUser)
                ids.UnionWith([RoomConst.WallLeftObjectId, RoomConst.WallRightObjectId, RoomConst.NewFloorObjectId]);
        }
        else if (GetSpaceInfoByIndex(CurSelectSpaceIndex) is { } chosen)
            ids.UnionWith(WornBy(chosen));
        // The cache check receives the parts of all cubes, but the returned set holds those of the
        // chosen one. Calling this method therefore does more than read.
        RoomResMgr.Instance.CheckTheCacheInfo([.. ids, .. RoomInfo?.GetSpaceInfos()?.SelectMany(WornBy) ?? []]);
        return ids;

        // Accepts a null list, null entries and null ids, so callers can pass optional parts such
        // as the background directly.
        void AddAll(IEnumerable<RoomObjInfo> infos) => ids.UnionWith((infos ?? []).Select(info => info?.object_id).Where(id => id != null));

        // Yields the real id, not the part's own object_id, and skips a part when either half of
        // the pair is null.
        static IEnumerable<string> WornBy(RoomSpaceInfo cube) => new (RoomObjInfo Part, string Id)[]
        {
            (cube.WallLeft, cube.RealWallLeftObjectId), (cube.WallRight, cube.RealWallRightObjectId), (cube.Floor, cube.RealFloorObjectId),
        }.Where(worn => worn is { Part: not null, Id: not null }).Select(worn => worn.Id);
    }

    /// <summary>
    /// Builds the set anew on each call and so runs the cache check as well.
    /// </summary>
    public void BroadcastSelectedIds() => Messenger.Broadcast(MsgType.SelectedItemIdsChanged, GetSelectedIds());
}
