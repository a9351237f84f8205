/*
 * Decides which dress-up cards can be shown, trims looks to their proper parts, and works out what
 * is still to be bought or earned. For a saved combination ParseCollocationInfo has to run before
 * CheckSuitVaild, because the second trims just what is already in itemList. Ownership comes from
 * the items' GetOwnCount: GetSkuInfo and GetSkuMultiInfo make purchases from it,
 * GetActivityInfosForSuit and GetActivityInfos make activities. The purchase and activity methods
 * read the list as it stands, so trimming changes their results.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json;
using static App.Data.Models.UICardOrItemType;

namespace App.Data.Models;

/// <summary>A card of the dress-up menus.</summary>
public class DressUpUIItemInfo : BaseUIItemInfo<BaseItemInfo>
{
    public struct Label
    {
        public int label_id;
    }

    /// <summary>0 and 1: each piece is sold alone, 2: all as one, 3: earned, 4: a blind box, earned too.</summary>
    [JsonProperty("suit_type")] public int suitType;

    /// <summary>Something on it is no longer offered.</summary>
    [JsonProperty("need_update")] public bool needUpdate;

    [JsonProperty("color_info")] public Color_info colorInfo;
    [JsonProperty("color_shade_info")] public Color_info colorShadeInfo;
    [JsonProperty("collocation_info")] public CollocationInfo collocationInfo;
    public List<Label> labels = [];
    [JsonProperty("color_info_list")] public List<Color_info> colorInfoList;
    [JsonProperty("color_shade_info_list")] public List<Color_info> colorShadeInfoList;
    [JsonProperty("qv_model")] public int qvMode;

    internal bool IsEarned => suitType is 3 or 4;
    internal bool IsSoldAsOne => suitType == 2;
    bool IsBlindBox => suitType == 4;

    public string GetSuitId() => cardType == Suit ? cardId : null;
    public string GetCollocationId() => cardType == Collocation ? cardId : null;
    /// <summary>
    /// Depends on the suit type and not on the card type, so a suit of type 4 has both a suit id
    /// and a blind box id.
    /// </summary>
    public string GetBlindBoxId() => IsBlindBox ? cardId : null;

    /// <summary>Turns a saved combination into items. Again and again, when called so.</summary>
    public bool ParseCollocationInfo()
    {
        // False when there is no combination to read. A combination with an empty id list still
        // gives true.
        if (cardType != Collocation || collocationInfo == null)
            return false;
        // The pieces enter as bag items, which IsBought refuses, so they never turn up in a
        // purchase.
        foreach (string id in collocationInfo.assetIds ?? [])
            itemList.Add(new() { itemType = Bag, contentList = [new() { id = id, categoryOne = CategoryOne.VirtualAvatar }] });
        return true;
    }

    /// <summary>Drops what belongs to no look: eyes, say.</summary>
    public void CheckSuitVaild()
    {
        // A blind box keeps its contents whole, even when its card type is a suit.
        if (IsBlindBox || cardType is not (Suit or Collocation))
            return;
        // Contents that aren't assets are left alone. Each item needs a content list here.
        foreach (var item in itemList)
            item.contentList.RemoveAll(c => c.type == ItemIdType.Asset && !IsOfLook(AssetConfig.GetByAssetId(c.id)));
        // Must come after the trimming, which can empty an item. It moves the later items forward,
        // so indexes taken before are no longer good.
        itemList.RemoveAll(i => i.contentList.Count == 0);
    }

    const int Head = 1, Body = 2, BrowSlot = 1002, EyeSlot = 1003, HairSlot = 1017, OtherFaceSlot = 2026, MoustacheLayer = 5;

    /// <summary>Hats and glasses come and go with a look, though each can be worn with any other.</summary>
    internal static bool IsOfLook(AbsEquipmentConfItem row) =>
        IsStyle(row) || row is ClothArtItem { MainType: Head, SlotsId: not (BrowSlot or EyeSlot or OtherFaceSlot) };

    /// <summary>
    /// A face paste with texture layers is judged by them alone: MainType 2 with layers 1 and 3
    /// fails, one layer 5 passes. MainType decides when it has none. Cloth of MainType 1 passes
    /// here in slot 1017; in slot 1003 it fails both here and in IsOfLook. A null row is no style.
    /// </summary>
    internal static bool IsStyle(AbsEquipmentConfItem row) => row switch
    {
        ClothArtItem cloth => cloth.MainType == Body || cloth.SlotsId == HairSlot,
        MultiMountArtItem ornament => ornament.MainType == Body,
        FacePasteArtItem { TexturesItems: { Count: > 0 } layers } => layers.Exists(l => l.LayerTh == MoustacheLayer),
        FacePasteArtItem sticker => sticker.MainType == Body,
        _ => false,
    };

    public override bool GetIsSupport(UIType uiType = UIType.None)
    {
        if (cardType is not (Free or Bag or Vip or Sku or BSku or Suit or Collocation or Disable or Activity) || vipType > 1 || displayType > 0)
            return false;
        // A combination passes without a look at its assets. A suit needs all of them known and of
        // the four kinds, which also holds for a suit with no assets. Other cards are judged by
        // their first asset.
        return cardType switch
        {
            Collocation => true,
            Suit => GetAssetIds().TrueForAll(id => IsKnown(id, out var item) && (EquipmentConfType)item.EType
                is EquipmentConfType.Clothing or EquipmentConfType.Sticker or EquipmentConfType.Facial or EquipmentConfType.FaceOrnament),
            _ => IsKnown(GetFirstAssetId(), out _),
        };
    }

    /// <summary>
    /// Item is set exactly when the result is true. Both lookups need the id as CheckAssetId
    /// returns it, not the one passed in.
    /// </summary>
    static bool IsKnown(string id, out AssetItem item)
    {
        item = null;
        id = LocalAssets.CheckAssetId(id);
        return LocalAssets.CheckAssetIsValid(id, LoadAssetDefine.BusinessType.Global) && (item = AssetConfig<AssetItem>.Get(id)) != null;
    }

    /// <summary>
    /// GetSkuInfo takes all items that pass this, GetSkuMultiInfo just the first.
    /// </summary>
    static bool IsBought(BaseItemInfo item) => item.itemType is Sku or BSku;

    /// <summary>What isn't owned yet, each for itself.</summary>
    public List<SkuListItem> GetSkuInfo() =>
    [
        .. (itemList ?? []).Where(IsBought).SelectMany(i => i.GetOwnCount().Where(o => o.Value <= 0).Select(o => new SkuListItem
        {
            assetId = o.Key,
            count = o.Value,
            skuId = i.itemType == Sku ? i.itemId : null,
            bSkuId = i.itemType == BSku ? i.itemId : null,
            campaign_ids = i.GetDiscountCampaignInfo() is { campaignId.Length: > 0 } campaign ? [campaign.campaignId] : null,
        })),
    ];

    /// <summary>The whole card as one purchase, and whether all of it is owned.</summary>
    public (bool, Sku2MultiItem) GetSkuMultiInfo()
    {
        var unit = new Sku2MultiItem();
        // Nothing for sale counts as owned, and the unit stays without ids.
        if (itemList?.Find(IsBought) is not { } item)
            return (true, unit);
        if (item.itemType == Sku)
            unit.skuId = item.itemId;
        else
            unit.bSkuId = item.itemId;
        // One entry in any case; it is null when the item has no campaign.
        unit.campaignIds = [item.GetDiscountCampaignInfo()?.campaignId];
        unit.assetId2Count = item.GetOwnCount();
        unit.assetIds = [.. unit.assetId2Count.Keys];
        // A single zero is enough for "not owned": counts 1 and 0 give false, 1 and 2 give true.
        return (!unit.assetId2Count.ContainsValue(0), unit);
    }

    /// <summary>
    /// Covers the first item alone, and asks it for its counts again at each use.
    /// </summary>
    IEnumerable<KeyValuePair<string, int>> Missing => itemList?.FirstOrDefault()?.GetOwnCount().Where(o => o.Value <= 0) ?? [];

    public ActivityInfos GetActivityInfosForSuit(out List<string> activityAssetIds)
    {
        // Set before the checks, so the caller gets an empty list and not null when there is no
        // activity.
        activityAssetIds = [];
        if (cardType != Suit || !IsEarned)
            return null;
        activityAssetIds.AddRange(Missing.Select(o => o.Key));
        // With all pieces owned there is nothing left to earn, hence null.
        return activityAssetIds.Count == 0 ? null : new()
        {
            suitId = cardId, goodsId = "", assetId = "", activityType = activityInfo?.activityType ?? 0, activityUrl = activityInfo?.activityURL, activityAction = activityInfo?.activityAction,
        };
    }

    public ActivityInfos GetActivityInfos()
    {
        // Any() also proves that there is a first item with a missing entry, which itemList[0] and
        // Last() below rely on.
        if (cardType != Activity || !Missing.Any())
            return null;
        return new()
        {
            assetId = GetFirstAssetId(), goodsId = itemList[0].itemId, suitId = "", count = Missing.Last().Value,
            activityType = activityInfo?.activityType ?? 0, activityUrl = activityInfo?.activityURL,
        };
    }
}

/// <summary>What is worn in one status, and the suit, combination or blind box that it came from.</summary>
public class DressPropertyItem<T>
{
    public List<T> item = [];
    public string style;
    public string collocation;
    public string bindbox;
}

/// <summary>A saved combination of clothes.</summary>
public class CollocationInfo
{
    /// <summary>
    /// ParseCollocationInfo makes one item of each id.
    /// </summary>
    [JsonProperty("item")] public List<string> assetIds;
    [JsonProperty("color_info")] public List<Color_info> colorInfo;
    /// <summary>
    /// The key is matched as it is spelt here; with another spelling, JSON that uses this one would
    /// no longer fill the field.
    /// </summary>
    [JsonProperty("clolor_shade_info")] public List<Color_info> clolorShadeInfo;
}
