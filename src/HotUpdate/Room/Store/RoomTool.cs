/*
 * Tells whose things are in the room and where its photo walls hang. GetCurrentPhotoWallIndex goes
 * through the stored furniture records on each call, and the photo wall questions filter what it
 * returns. A wall's owner comes from two places: the struct carries the one in the record, while
 * OwnerIn asks the furniture data in the world. The mine and others' questions, and the lookup by
 * wall index, rely on the latter.
 */
using System.Collections.Generic;
using System.Linq;
using App;
using AssetCfg;

/// <summary>Which wall of which cube something hangs on: 0 the left, 1 the right.</summary>
public struct FurnitureWallIndex
{
    public int spaceIndex, wallIndex;
    public string ownerId, objectId;
}

/// <summary>Questions to the room being shown.</summary>
public partial class RoomTool : Singleton<RoomTool>
{
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>In a personal room everything is the owner's.</summary>
    public static bool IsSelfRoomObjInfo(RoomObjInfo info) =>
        Store.RoomType == RoomType.Personale || info != null && info.owner_userid == DataManager.GetMyUid();

    /// <summary>The partner gets their thing back.</summary>
    public static void ShowReturnFurnitureTips(RoomObjInfo info)
    {
        // Outside a personal room a null info counts as somebody else's, and a missing object_id
        // isn't a default one, so the toast shows for both.
        if (!IsSelfRoomObjInfo(info) && info?.object_id?.StartsWith(RoomConst.DefaultObjectIdTag) != true)
            UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_takeback");
    }

    public static List<FurnitureWallIndex> GetCurrentPhotoWallIndex()
    {
        // A photo wall whose record lacks either index is left out, so the list can be shorter
        // than the number of photo walls.
        var walls = new List<FurnitureWallIndex>();
        foreach (var info in Store.RoomInfo?.GetAllFurnitureInfos() ?? [])
            if (AssetConfig<PrivateRoomItem>.Get(info.asset_id).GetFunctionType() == (int)FunctionType.PhotoWall && FindPhotoWall(info) is { } wall)
                walls.Add(wall);
        return walls;
    }

    /// <summary>Where photos cover a wall. Null when the record doesn't tell.</summary>
    public static FurnitureWallIndex? FindPhotoWall(FurnitureInfo info) =>
        RoomNet.Read<WallPlace>(info?.extra) is { SpaceIndex: { } space, WallIndex: { } wall }
            ? new() { spaceIndex = space, wallIndex = wall, ownerId = info.owner_userid, objectId = info.object_id } : null;

    class WallPlace
    {
        /// <summary>
        /// Nullable, so that a missing index differs from 0, which is a real one: the left wall.
        /// FindPhotoWall wants both.
        /// </summary>
        public int? SpaceIndex, WallIndex;
    }

    public static bool IsHavePhotoWall(int spaceIndex, string spaceId, List<FurnitureWallIndex> walls) => Add(walls, w => w.spaceIndex == spaceIndex);

    public static bool IsHaveMyPhotoWall(int spaceIndex, string spaceId, List<FurnitureWallIndex> walls) =>
        Add(walls, w => w.spaceIndex == spaceIndex && OwnerIn(spaceId, w) is { } owner && owner == DataManager.GetMyUid());

    /// <summary>
    /// Not the plain opposite of IsHaveMyPhotoWall: a wall whose owner the world can't tell is in
    /// neither answer.
    /// </summary>
    public static bool IsHaveOtherPhotoWall(int spaceIndex, string spaceId, List<FurnitureWallIndex> walls) =>
        Add(walls, w => w.spaceIndex == spaceIndex && OwnerIn(spaceId, w) is { } owner && owner != DataManager.GetMyUid());

    /// <summary>
    /// Appends to the caller's list and answers whether it grew. With two walls in it already and
    /// one that fits, it goes from 2 to 3 and the answer is true; asking twice adds the same wall
    /// twice. The list must not be null.
    /// </summary>
    static bool Add(List<FurnitureWallIndex> walls, System.Func<FurnitureWallIndex, bool> fits)
    {
        int before = walls.Count;
        walls.AddRange(GetCurrentPhotoWallIndex().Where(fits));
        return walls.Count > before;
    }

    static string OwnerIn(string spaceId, FurnitureWallIndex wall) =>
        RoomMgr.Instance.ECSRoomWorld?.GetCFurnitureData(wall.objectId, spaceId)?.FurnitureInfo?.owner_userid;

    /// <summary>
    /// The first match wins. A true result can still come with an empty ownerId, when the world has
    /// no furniture data for that wall.
    /// </summary>
    public static bool IsHavePhotoWllByWallIndex(int spaceIndex, int wallIndex, string spaceId, out string wallId, out string ownerId)
    {
        (wallId, ownerId) = ("", "");
        foreach (var wall in GetCurrentPhotoWallIndex())
            if (wall.spaceIndex == spaceIndex && wall.wallIndex == wallIndex)
            {
                (wallId, ownerId) = (wall.objectId, OwnerIn(spaceId, wall) ?? "");
                return true;
            }
        return false;
    }
}
