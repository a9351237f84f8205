/*
 * Answers small questions about the current room and keeps a few values beside it: guides already
 * seen, collected colours, limits and versions. Each guide setter goes through SetFlag, which
 * changes RoomExtraData in memory and then saves that one key. Many of the questions read RoomInfo
 * afresh and give an empty, zero or false answer when there is no room. DataTool holds the two
 * version tests apart from the store, so they can also be put to a room that isn't the current
 * one.
 */
using System;
using System.Collections.Generic;
using System.Linq;

// Guides seen, colours, counts, versions.
public partial class RoomDataModule
{
    /// <summary>
    /// A ninth colour put in front pushes the last one out. Only AddCollectColor cuts the list;
    /// SetPaletteColor takes as many as it is sent.
    /// </summary>
    const int MostColors = 8;

    int _maxPlimmoCount = -1;

    public List<CollectColor> CollectColors { get; set; }
    public SkuRoomInfoMsg SkuRoomInfo { get; set; }

    /// <summary>
    /// The key that is saved and the property the lambda sets must name the same flag, here and in
    /// the setters below.
    /// </summary>
    public void SetNoOperateGuide() => SetFlag(nameof(RoomExtraData.NoNeedOperateGuide), true, static (d, v) => d.NoNeedOperateGuide = v);
    public void SetNoSpaceExtendGuide() => SetFlag(nameof(RoomExtraData.NoNeedSpaceExtendTips), true, static (d, v) => d.NoNeedSpaceExtendTips = v);
    public void SetNoSpaceUnlockGuide() => SetFlag(nameof(RoomExtraData.NoNeedSpaceUnlockTips), true, static (d, v) => d.NoNeedSpaceUnlockTips = v);
    public void SetNoNeedNoteTips() => SetFlag(nameof(RoomExtraData.NoNeedNoteTips), true, static (d, v) => d.NoNeedNoteTips = v);
    public void SetNoNeed492Tips() => SetFlag(nameof(RoomExtraData.NoNeed492Tips), true, static (d, v) => d.NoNeed492Tips = v);
    public void SetNoNeedFlowerTips() => SetFlag(nameof(RoomExtraData.NoNeedFlowerTips), true, static (d, v) => d.NoNeedFlowerTips = v);
    public void SetNoNeedCoupleSpaceGuide() => SetFlag(nameof(RoomExtraData.NoNeedCoupleSpaceGuide), true, static (d, v) => d.NoNeedCoupleSpaceGuide = v);
    public void SetNoNeedBuffTips510() => SetFlag(nameof(RoomExtraData.NoNeedBuffTips510), true, static (d, v) => d.NoNeedBuffTips510 = v);

    public void SetNoNeedFlowerUpgradeTips510(bool seen) =>
        SetFlag(nameof(RoomExtraData.NoNeedFlowerUpgradeTips510), seen, static (d, v) => d.NoNeedFlowerUpgradeTips510 = v);

    public void SetNoNeedNoNeedFlowerTips510(bool seen) => SetFlag(nameof(RoomExtraData.NoNeedFlowerTips510), seen, static (d, v) => d.NoNeedFlowerTips510 = v);
    public void SetNoNeedInteraction510(bool seen) => SetFlag(nameof(RoomExtraData.NoNeedInteraction510), seen, static (d, v) => d.NoNeedInteraction510 = v);

    void SetFlag(string key, bool value, Action<RoomExtraData, bool> set)
    {
        // Without extra data the flag is neither set nor saved.
        if (RoomExtraData == null)
            return;
        set(RoomExtraData, value);
        SaveRoomExtraData(new() { [key] = value });
    }

    /// <summary>What the decoration panel shows, by category.</summary>
    public Dictionary<int, Color> GetSelectColor()
    {
        var colors = new Dictionary<int, Color>();
        if (RoomInfo?.GetSpaceInfos() is { Count: > 0 })
        {
            var space = GetSpaceInfoByIndex(CurSelectSpaceIndex);
            colors[(int)ItemCategory.LeftWallColor] = Of(space?.WallLeft?.colorParam, RoomConst.GetWallLeftDefaultColor());
            colors[(int)ItemCategory.RightWallColor] = Of(space?.WallRight?.colorParam, RoomConst.GetWallRightDefaultColor());
            colors[(int)ItemCategory.NewFloorColor] = Of(space?.Floor?.colorParam, RoomConst.GeFloorNewColor());
        }
        if (RoomInfo is RoomInfoNew info)
            colors[(int)ItemCategory.OutEnvColor] = info.BackGround?.colorParam.ToUnityColor() ?? RoomConst.GetBackGroundColor();
        return colors;

        // Both null and a colour with its default values count as not chosen. The background above
        // doesn't go through here: only a missing one is replaced.
        static Color Of(ColorParam? stored, Color otherwise) => stored is { } param && !param.Equals(default(ColorParam)) ? param.ToUnityColor() : otherwise;
    }

    public List<ColorRGBAMsg> HistoryColors => GetCacheHistoryColor();

    /// <summary>
    /// Without a list the comparison with null is false, so it gives -1, as index 3 does among
    /// three colours.
    /// </summary>
    public long GetCollectColorId(int index) => index >= 0 && index < CollectColors?.Count ? CollectColors[index].Id : -1;

    public void SetPaletteColor(string json)
    {
        // If Read gives null the colours stay as they are; a palette without a list empties them.
        if (Json.Read<CollectColorsMsg>(json) is { } palette)
            CollectColors = palette.CollectColors ?? [];
    }

    /// <summary>The newest first.</summary>
    public void AddCollectColor(CollectColor color) => CollectColors = [.. (CollectColors ?? []).Prepend(color).Take(MostColors)];

    public void DeleteCollectColor(long id) => CollectColors?.RemoveAll(c => c.Id == id);

    public HashSet<string> GetSelectedVipAssetIds() =>
        [.. (RoomInfo?.GetAllOrnamentInfos() ?? []).Where(o => o.owner_userid == DataManager.GetMyUid()).Select(o => o.asset_id)];

    /// <summary>
    /// Object ids of everyone's ornaments, where the method above gives the asset ids of one's own.
    /// Equal ids count once.
    /// </summary>
    public HashSet<string> GetSelectedVipIds() => [.. (RoomInfo?.GetAllOrnamentInfos() ?? []).Select(o => o.object_id)];

    public int GetCurFurnishingsMod()
    {
        if (GetCurFurnishingsModMethod != null)
            return GetCurFurnishingsModMethod();
        YLog.Error("GetCurFurnishingsModMethod is missing !");
        return 0;
    }

    public bool CodeVersionHighNeedUpdate => DataTool.CodeVersionHighNeedUpdate(RoomInfo);
    public bool DataVersionLowCannotOpen => DataTool.DataVersionLowCannotOpen(RoomInfo);

    /// <summary>Of whose room it is.</summary>
    public int AccountState => RoomNewDataUtil.GetRoomOwnerInfo(SpaceId, Uid)?.user_status ?? 0;

    public void SetSkuRoomInfo(string json) => SkuRoomInfo = Json.Read<SkuRoomNetInfo>(json)?.detail;

    public (int, int) GetRelationCount() => SkuRoomInfo?.mission is { } mission ? (mission.activityMutualRelationCount, mission.relationCount) : default;

    public int GetDynamicUserInfoCount() => RoomInfo?.GetUserAvatarInfos()?.Count ?? 0;
    /// <summary>
    /// Leaves out Uid's avatar, whoever is using this device: three avatars with that one among
    /// them give 2.
    /// </summary>
    public int GetDynamicFriendInfoCount() => RoomInfo?.GetUserAvatarInfos()?.Count(a => a.userid != Uid) ?? 0;
    public bool UserIsInRoom(string userId) => UserIsInRoomByUserId(userId);

    /// <summary>
    /// A forbidden_time above 0 is enough; it isn't compared with the clock. No group or no message
    /// means false.
    /// </summary>
    public bool GetGroupMuzzled() => CurChatRoomGroupID is { Length: > 0 } id && CurChatInfo.GetValueOrDefault(id)?.CurChatMsg is { forbidden_time: > 0 };

    public asset_user_info GetAssetUserInfoFromCatch(string userId) => RoomAssetUserInfoCatch.GetValueOrDefault(userId);

    public PlimmoInfo GetPlimmoInfo(string id) => GetRoomInfo<RoomInfoNew>()?.GetPlimmoInfo(id);
    public int GetPlimmoInfoCount() => GetRoomInfo<RoomInfoNew>()?.PlimmoInfos?.Count ?? 0;
    public List<PlimmoInfo> GetAllPlimmoInfos() => GetRoomInfo<RoomInfoNew>()?.PlimmoInfos;

    public int GetPlimmoMaxCount()
    {
        // The room is asked only while the kept count is below 1. Once 20 is kept, 20 is returned
        // without another look at the room; with no count kept and no RoomInfoNew the answer is 0.
        if (_maxPlimmoCount <= 0 && RoomInfo is RoomInfoNew info)
            _maxPlimmoCount = info.PlimmoMaxCount;
        return RoomInfo is RoomInfoNew || _maxPlimmoCount > 0 ? _maxPlimmoCount : 0;
    }

    public void AddPlimmoInfo(PlimmoInfo creature)
    {
        if (RoomInfo is RoomInfoNew info)
            (info.PlimmoInfos ??= []).Add(creature);
    }
}

/// <summary>Whether this program can show a room.</summary>
public static class DataTool
{
    /// <summary>
    /// A missing room makes a comparison with null, which is false: neither too new nor, below, too
    /// old. A room at exactly RoomConst.CodeVersion needs no update.
    /// </summary>
    public static bool CodeVersionHighNeedUpdate(IRoomInfo info) => info?.GetMinCodeVersion() > RoomConst.CodeVersion;
    public static bool DataVersionLowCannotOpen(IRoomInfo info) => info?.GetDataVersion() < RoomConst.MinDataVersion;
}
