/*
 * Turns one card from JSON into answers about price, ids, categories, ownership and tags. A card
 * holds items, an item holds contents, and a content holds objects; Items, Contents, AssetContents
 * and Objects walk these levels lazily and treat a missing list as empty. Nothing derived is
 * cached, so a change made by SetIsNew or SetUsedObject shows in the next query. Derived cards
 * decide in GetIsSupport whether they can be shown and may override the virtual queries.
 */
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A card in a list of things to buy, wear, place or play.</summary>
public abstract class BaseUIItemInfo<T> where T : BaseItemInfo
{
    /// <summary>
    /// A sku price is divided by PriceUnit as a whole number, so 25000 becomes 2 and 9999 becomes
    /// 0. The price of a bsku is not scaled.
    /// </summary>
    const int PriceUnit = 10000, ShownTag = 1, TagIsImage = 1;

    [JsonProperty("card_id")] public string cardId;
    [JsonProperty("card_type")] public string cardType;

    /// <summary>Relative to the picture server.</summary>
    [JsonProperty("thumb_path")] public string thumbPath;

    [JsonProperty("show_name_key")] public string showNameKey;
    [JsonProperty("vip_type")] public int vipType;
    [JsonProperty("fixed_offline_time")] public long fixedOfflineTime;
    public List<UIItemTag> tags = [];
    [JsonProperty("item_list")] public List<T> itemList = [];

    /// <summary>Above 0 for looks that this program doesn't know.</summary>
    [JsonProperty("display_type")] public int displayType;

    [JsonProperty("with_bag")] public int withBag;
    [JsonProperty("sound_effects_path")] public string SoundEffectsPath;
    [JsonProperty("basemap_path")] public string BasemapPath;
    [JsonProperty("activity_info")] public UIItemActivityInfo activityInfo;

    /// <summary>
    /// Json.NET calls this after it has filled the card. A null list becomes an empty one and null
    /// entries go, which lets the queries below read entries without a check. A card built in code
    /// doesn't pass through here.
    /// </summary>
    [OnDeserialized] void Complete(StreamingContext context) => (tags, itemList) = (tags.WithoutGaps() ?? [], itemList.WithoutGaps() ?? []);

    /// <summary>
    /// The field is public and can be set to null later, hence the guard in spite of Complete.
    /// </summary>
    IEnumerable<T> Items => itemList ?? [];
    IEnumerable<ContentInfo> Contents => Items.SelectMany(i => i.contentList ?? []);
    IEnumerable<ContentInfo> AssetContents => Contents.Where(c => c.type == ItemIdType.Asset);
    IEnumerable<ObjectItemInfo> Objects => Contents.SelectMany(c => c.objectList ?? []);

    protected bool IsSold => cardType is UICardOrItemType.Sku or UICardOrItemType.BSku;

    /// <summary>What it costs now, and without a campaign: the last item's price.</summary>
    public virtual bool TryGetPrice(out (long, long) price, out (long, long) kivergyPrice)
    {
        // False means that the card isn't of a sold type. A sold card without a matching item
        // gives true with both prices at zero.
        price = kivergyPrice = default;
        if (!IsSold)
            return false;
        bool isOther = cardType == UICardOrItemType.BSku;
        // On a bsku card the last item counts whatever its type; on a sku card the last one of
        // type sku does, so free extras behind it don't hide the price.
        var last = itemList?.FindLast(i => isOther || i.itemType == UICardOrItemType.Sku);
        if (last == null)
            return true;
        // The first number is what is paid now, the second the full price. They are equal without
        // a campaign.
        var (now, full) = (last.GetDiscountCampaignInfo()?.price ?? last.originPrice, last.originPrice);
        if (isOther)
            kivergyPrice = (now, full);
        else
            price = (now / PriceUnit, full / PriceUnit);
        return true;
    }

    public virtual Dictionary<string, int> GetOwnedCount()
    {
        var counts = new Dictionary<string, int>();
        // The same id in two items isn't summed: the later count replaces the earlier, so 1 and
        // then 3 give 3.
        foreach (var item in Items)
            foreach (var (id, count) in item.GetOwnCount())
                counts[id] = count;
        return counts;
    }

    public List<string> GetAssetIds() => [.. AssetContents.Select(c => c.id).Distinct()];

    public List<string> GetGoodsIds() => [.. Contents.Where(c => c.type != ItemIdType.Asset).Select(c => c.id).Distinct()];

    public string GetFirstAssetId() => AssetContents.FirstOrDefault()?.id;

    public string GetTargetIndexAssetId(int index)
    {
        // The index counts distinct assets, not items: with contents a, a, b, index 1 is b. Past
        // the end gives null; a negative index throws.
        var ids = GetAssetIds();
        return index < ids.Count ? ids[index] : null;
    }

    public List<string> GetItemIds(string itemType) => [.. Items.Where(i => i.itemType == itemType).Select(i => i.itemId).Distinct()];

    public List<string> GetItemTypes() => [.. Items.Select(i => i.itemType).Distinct()];

    public string GetFirstItemType() => Items.FirstOrDefault()?.itemType;

    public string GetFirstSkuId() => GetItemIds(UICardOrItemType.Sku).FirstOrDefault();

    public string GetFirstBSkuId() => GetItemIds(UICardOrItemType.BSku).FirstOrDefault();

    public bool IsShowDetail() => Items.Any(i => i.itemType is UICardOrItemType.Sku or UICardOrItemType.Vip or UICardOrItemType.BSku);

    /// <summary>
    /// Looks at the first item alone, so a card whose first item has no category gives None even if
    /// a later one has.
    /// </summary>
    public virtual ItemCategory GetFirstItemCategoryThree() => Items.FirstOrDefault()?.GetContentFirstCategoryThree() ?? ItemCategory.None;

    public virtual List<ItemCategory> GetAllItemCategoryThree() => [.. Items.SelectMany(i => i.GetContentAllCategoryThree())];

    public virtual CategoryOne GetFirstItemCategoryOne() => Items.FirstOrDefault()?.GetContentFirstCategoryOne() ?? CategoryOne.None;

    public int GetCategory() => (int)GetFirstItemCategoryThree();

    public int GetCategoryOne() => (int)GetFirstItemCategoryOne();

    public ItemUseType GetItemUseType() => AssetContents.FirstOrDefault()?.useType ?? ItemUseType.None;

    public bool GetIsVip() => vipType == 1;

    /// <summary>Whether this program can show and use it.</summary>
    public abstract bool GetIsSupport(UIType uiType);

    public virtual bool GetIsNew() => Contents.Any(c => c.isNew);

    public virtual void SetIsNew(string assetId, bool isNew)
    {
        // Writes into the card's own contents, and into several if they share the id.
        foreach (var content in Contents.Where(c => c.id == assetId))
            content.isNew = isNew;
    }

    public virtual void SetUsedObject(string objectId, bool isUsed)
    {
        // The scene type goes back to None whichever way isUsed is set.
        foreach (var one in Objects.Where(o => o.objectId == objectId))
            (one.isUsed, one.sceneType) = (isUsed, ObjectUseSceneType.None);
    }

    public int GetLeftCount() => Objects.Count(o => !o.isUsed);

    /// <summary>One that can be used now.</summary>
    public string GetFirstObjectId() => AssetContents
        .SelectMany(c => c.objectList?.Where(o => !o.isUsed || c.useType == ItemUseType.UseTypeApply) ?? []).FirstOrDefault()?.objectId;

    /// <summary>
    /// Used objects count too, but just those of the first asset content that has some. With 3
    /// objects there, 1 of them used, GetObjectCount gives 3 where GetLeftCount finds 2.
    /// </summary>
    ContentInfo FirstOwned => AssetContents.FirstOrDefault(c => c.objectList is { Count: > 0 });

    public int GetObjectCount() => FirstOwned?.objectList.Count ?? 0;

    public string GetObjectId() => FirstOwned?.objectList[0].objectId;

    /// <summary>
    /// The first item with a campaign wins, which needn't be the item that TryGetPrice reads.
    /// </summary>
    public CampaignInfo GetDiscountCampaignInfo() => Items.Select(i => i.GetDiscountCampaignInfo()).FirstOrDefault(c => c != null);

    public List<string> GetTotalCampaignIds() => [.. Items.SelectMany(i => i.campaignList ?? []).Select(c => c.campaignId).Where(id => !string.IsNullOrEmpty(id)).Distinct()];

    /// <summary>
    /// Null says that the card has no items, an empty list that none of them matches. The result
    /// holds the card's own contents, not copies.
    /// </summary>
    public virtual List<ContentInfo> GetContentInfo(HashSet<string> assetIds) =>
        itemList is { Count: > 0 } ? [.. Contents.Where(c => assetIds.Contains(c.id))] : null;

    /// <summary>
    /// Null when no tag has that position, so check before passing the result to GetTagTypeIsImage,
    /// which reads the tag straight away.
    /// </summary>
    public UIItemTag GetNeedShowTag() => tags?.Find(t => t.pos == ShownTag);

    public bool GetTagTypeIsImage(UIItemTag tag) => tag.tagShowType == TagIsImage;

    public bool IsNeedToSwitchShowModel() => IsSold && withBag == 1;

    /// <summary>
    /// With a null list the comparison with Count is false, which leads to the empty text as well.
    /// </summary>
    public virtual string GetNodeIdByIndex(int index) => index >= 0 && index < itemList?.Count ? itemList[index].nodeId : "";
}
