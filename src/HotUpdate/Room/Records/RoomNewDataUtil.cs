/*
 * Answers questions about things and people in rooms from two sources: the asset catalogue for
 * sizes and furniture records, and the live room store, reached through StoreOf, for users and
 * positions. A missing world, room, list or entry comes back as null or default, so callers check
 * the result. CheckSpaceRealObjectId stands apart, as it writes into the record it is given.
 */
using System.Linq;
using AssetCfg;

namespace App.Data.Models;

/// <summary>Small questions to the records of rooms.</summary>
public static class RoomNewDataUtil
{
    /// <summary>What isn't there yet is loaded.</summary>
    public static bool AssetIsExist(string assetId) => true;

    /// <summary>The catalogue knows the paths.</summary>
    public static string GetLoadPath(string assetId) => null;

    static readonly Cells Sitting = new(4, 6, 6), Squatting = new(4, 6, 4), Standing = new(4, 11, 4);

    /// <summary>What an avatar takes in a posture.</summary>
    public static Cells GetAvatarSize(int posture) => posture switch { 0 => Sitting, 1 => Squatting, _ => Standing };

    /// <summary>
    /// An asset that isn't a PrivateRoomItem gives default, so the worn things that GetConf accepts
    /// have no size here.
    /// </summary>
    public static Cells GetSize(string assetId) => AssetConfig<PrivateRoomItem>.Get(assetId) is { } item ? new(item.XSize, item.YSize, item.ZSize) : default;

    public static FurnitureConf GetAvatarConf(string userId) => RoomConst.GetRoomAvatarConf();

    /// <summary>Null for what is no thing of rooms. What avatars wear can stand there, too.</summary>
    public static FurnitureConf GetConf(string assetId)
    {
        if (string.IsNullOrEmpty(assetId))
            return null;
        if (AssetConfig<PrivateRoomItem>.Get(assetId) is { } item)
            return item.ConvertToFurniture();
        var worn = AssetConfig.GetByAssetId(assetId);
        // The pattern also turns away null, so an id the catalogue lacks ends here too.
        if (worn is not (ClothArtItem or MultiMountArtItem))
            return null;
        var conf = FurnitureHelper.GetFurnitureConfByBaseConf(worn);
        // Set after the conversion, so the record carries the id that was asked for, whatever the
        // helper filled in.
        conf.asset_id = assetId;
        return conf;
    }

    public static BackgroundMusic GetDefaultBackgroundMusic(IRoomInfo info) => info?.GetAllBackgroundMusicInfos()?.FirstOrDefault();
    public static RoomLight GetDefaultRoomLight(IRoomInfo info) => info?.GetAllLightInfos()?.FirstOrDefault();
    public static FurnitureInfo GetFurnitureInfo(IRoomInfo info, string objectId) => info?.GetAllFurnitureInfos()?.Find(f => f.object_id == objectId);

    public static room_user_info GetRoomUserInfo(string userId, string spaceId) => StoreOf(spaceId)?.RoomAllUserInfo?.Find(u => u.userid == userId);
    public static room_user_info GetRoomOwnerInfo(string spaceId, string userId) => GetRoomUserInfo(userId, spaceId);

    /// <summary>
    /// Compares the Index each space carries, not its place in the list.
    /// </summary>
    public static Cells GetSpacePosByIndex(int index, string spaceId) =>
        StoreOf(spaceId)?.RoomInfo?.GetSpaceInfos()?.Find(s => s.Index == index)?.Position ?? default;

    /// <summary>After a template: which owned object each wall and floor uses.</summary>
    public static void CheckSpaceRealObjectId(RoomInfoNew info)
    {
        foreach (var space in info?.SpaceInfos ?? [])
        {
            Check(space.WallLeft, ref space.RealWallLeftObjectId);
            Check(space.WallRight, ref space.RealWallRightObjectId);
            Check(space.Floor, ref space.RealFloorObjectId);

            void Check(RoomObjInfo part, ref string realId)
            {
                // The real id stays when there is no part, when it is still empty, or when the
                // part already belongs to it: "wall7" is kept for the part "wall7_2".
                if (part?.object_id == null || string.IsNullOrEmpty(realId) || part.object_id == realId || part.object_id.StartsWith(realId + "_"))
                    return;
                // A part's id may end in the index of its space, which the real id leaves out. In
                // space 2, "wall9_2" gives "wall9", while "wall9_3" is taken whole.
                string ending = "_" + space.Index;
                realId = part.object_id.EndsWith(ending) ? part.object_id[..^ending.Length] : part.object_id;
            }
        }
    }

    static RoomDataModule StoreOf(string spaceId) => RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(spaceId)?.RoomDataModule;
}
