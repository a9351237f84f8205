/*
 * Works out, for a card of the decoration menus, what the user owns, can still place and may still
 * buy. The card supplies the items and their asset ids; Shared fetches the matching ContentInfo
 * from RoomEditMod, where owned objects, new marks and used marks are kept. Placing goes through
 * GetOneObjectId or GetOneObjectId_Sku, which first run RemainCount to bring the used marks in
 * line with the selection and then pick a free object. GetRemainPurchaseCount weighs purchase
 * limits against owned objects.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json;
using static App.Data.Models.ObjectUseSceneType;
using static App.Data.Models.UICardOrItemType;

namespace App.Data.Models;

public class RoomUIItemTag
{
    public PhotoFrameTag PrPictureSettInfo;
}

public class PhotoFrameTag
{
    public int functionType;
    public string functionParams;
}

/// <summary>A card of the decoration menus. Its objects are those of the menus' store, so that all cards of an asset agree.</summary>
public class AssetUIItem : BaseUIItemInfo<BaseItemInfo>
{
    const int Block = 22;

    public RoomUIItemTag tag;
    [JsonProperty("unlock_level")] public int unlockLevel;
    [JsonProperty("unlock_status")] public int unlockStatus;

    [JsonIgnore] public string asset_id => GetFirstAssetId();

    static ContentInfo Shared(string assetId) => RoomEditMod.Instance.GetContentInfo(assetId);

    public override List<ContentInfo> GetContentInfo(HashSet<string> assetIds) => [.. (assetIds ?? []).Select(Shared).Where(c => c != null)];

    public HashSet<string> GetObjectIds() => [.. GetContentInfo([.. GetAssetIds()]).SelectMany(c => c.objectList).Select(o => o.objectId)];

    public override Dictionary<string, int> GetOwnedCount()
    {
        // Holds only contents with a count above 0. When two items hold the same content, the
        // later count replaces the earlier one and isn't added.
        var counts = new Dictionary<string, int>();
        foreach (var item in itemList ?? [])
            foreach (var content in item.GetAllAssetIds().Select(Shared).Where(c => c != null))
                if (item.OwnCount(content) is > 0 and var count)
                    counts[content.id] = count;
        return counts;
    }

    public override bool GetIsNew() => GetIsNew(out _);

    public bool GetIsNew(out List<string> newIds)
    {
        // The card's items say which ids to ask about, but the flag is the store's, so SetIsNew
        // through one card shows on all cards of that asset.
        newIds = [.. (itemList ?? []).SelectMany(i => i.Assets).Select(c => c.id).Where(id => Shared(id)?.isNew == true)];
        return newIds.Count > 0;
    }

    public override void SetIsNew(string assetId, bool isNew)
    {
        if (Shared(assetId) is { } content)
            content.isNew = isNew;
    }

    public override void SetUsedObject(string objectId, bool isUsed) => RoomEditMod.Instance.SetUsedObject(GetFirstAssetId(), objectId, isUsed);

    /// <summary>Counts what is free, once the objects agree with what the edited room holds.</summary>
    public int RemainCount(HashSet<string> selectIds)
    {
        string id = GetFirstAssetId();
        bool isBlock = id != null && AssetConfig<PrivateRoomItem>.Get(id)?.FunctionType == Block;
        // An asset that the store doesn't know gives 0, and so does a Block item while
        // HasFurnitureOutside is true. In both cases Reconcile doesn't run, and the used marks
        // stay as they were.
        return Shared(id) == null || isBlock && RoomEditMod.Instance.HasFurnitureOutside ? 0 : Reconcile(Shared(id), selectIds);
    }

    public int RemainCount(int index, HashSet<string> selectIds) => Reconcile(Shared(GetTargetIndexAssetId(index)), selectIds);

    /// <summary>
    /// Changes the store's objects as well as counting them. With o1 free but selected, o2 used in
    /// PersonSpace but no longer selected, and o3 used in another scene, o1 becomes used, o2
    /// becomes free, o3 is left alone and the result is 1. selectIds must not be null once there
    /// are objects.
    /// </summary>
    static int Reconcile(ContentInfo content, HashSet<string> selectIds)
    {
        int free = 0;
        foreach (var one in content?.objectList ?? [])
        {
            bool selected = selectIds.Contains(one.objectId);
            if (!one.isUsed && selected)
                (one.isUsed, one.sceneType) = (true, PersonSpace);
            else if (one.isUsed && one.sceneType == PersonSpace && !selected)
                (one.isUsed, one.sceneType) = (false, ObjectUseSceneType.None);
            if (!one.isUsed)
                free++;
        }
        return free;
    }

    /// <summary>One to place next.</summary>
    public string GetOneObjectId(HashSet<string> usingItemObjectIdSet) =>
        RemainCount(usingItemObjectIdSet) > 0 ? FreeOne(GetFirstAssetId(), usingItemObjectIdSet) : null;

    public string GetOneObjectId_Sku(int index, HashSet<string> usingItemObjectIdSet) =>
        RemainCount(index, usingItemObjectIdSet) > 0 ? FreeOne(GetTargetIndexAssetId(index), usingItemObjectIdSet) : null;

    static string FreeOne(string assetId, HashSet<string> taken) => Shared(assetId)?.objectList.Find(o => !o.isUsed && !taken.Contains(o.objectId))?.objectId;

    /// <summary>How many more the user may buy, when some are already in the cart. Walls are sold in pairs and don't count those.</summary>
    public int GetRemainPurchaseCount(int tempItemCount)
    {
        var item = itemList?.Find(i => i.itemType is Sku or Goods or BSku && i.contentList is { Count: > 0 });
        if (item == null)
            return 0;
        // With a limit of 10, 1 in the cart, 3 owned and 2 per purchase, (10 - 1 - 3) / 2 gives 3,
        // and a remainder is dropped. A standardNum of 0 returns 0 first, since it would divide by
        // zero.
        static int Left(ContentInfo content, int taken) =>
            content == null || content.standardNum == 0 ? 0 : (content.haveNumLimit - taken - content.objectList.Count) / content.standardNum;
        // Each wall is capped by maxBuyNum and the larger result counts: with 1 left wall and 3
        // right walls to go and a maximum of 2, the answer is 2.
        if (item.contentList.Count == 2 && item.contentList.Exists(c => c.categoryThree == ItemCategory.LeftWall) && item.contentList.Exists(c => c.categoryThree == ItemCategory.RightWall))
            return int.Max(0, item.GetAllAssetIds().Select(id => int.Min(Left(Shared(id), 0), item.maxBuyNum)).DefaultIfEmpty().Max());
        int left = Left(Shared(item.GetContentFirstAssetId()), tempItemCount);
        // maxBuyNum limits Sku and BSku but not Goods.
        return item.itemType == Goods ? left : int.Min(left, item.maxBuyNum);
    }

    public override bool GetIsSupport(UIType uiType = UIType.None)
    {
        if (cardType == U3DCustom || GetFirstItemCategoryThree() == ItemCategory.Light)
            return true;
        if (cardType is not (Free or Bag or Vip or OfficialSpace or UserSpace or Activity or Sku or BSku or BagCouple) || vipType > 1 || displayType > 0)
            return false;
        string id = GetFirstAssetId();
        // A card without an asset has nothing to check and counts as supported.
        return string.IsNullOrEmpty(id) || LocalAssets.CheckAssetIsValid(id, LoadAssetDefine.BusinessType.PersonalRoom);
    }
}
