/*
 * Prices a furnished space by adding up the distinct items it sells, each times its number in
 * assetCountMap. Sku and BSku items are summed apart, into price and kivergyPrice, as pairs of the
 * current and the full amount. IsFree and TryGetPrice share IsSoldItem, so they agree on what is
 * sold.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A card with a whole furnished space.</summary>
public class SpaceAssetUIItem : BaseUIItemInfo<BaseItemInfo>
{
    const int PriceUnit = 10000;

    [JsonProperty("is_hide_price")] public bool isHidePrice;
    [JsonProperty("update_at")] public long updateAt;
    [JsonProperty("asset_count_map")] public Dictionary<string, int> assetCountMap;

    /// <summary>The sum over all it holds. False when it has no price, or none that can be known.</summary>
    public override bool TryGetPrice(out (long, long) price, out (long, long) kivergyPrice)
    {
        price = kivergyPrice = default;
        // Without counts, a space that sells something has no knowable price; a free one goes on,
        // as the loop then has no item to look up.
        if (cardType != UICardOrItemType.OfficialSpace || assetCountMap == null && !IsFree())
            return false;
        long now = 0, full = 0, otherNow = 0, otherFull = 0;
        foreach (var item in (itemList ?? []).Where(IsSoldItem).DistinctBy(i => i.itemId))
        {
            // The first of the item's asset ids that has a count decides; an item with none is
            // left out of the sum.
            if (string.IsNullOrEmpty(item.GetContentFirstAssetId()) || item.GetAllAssetIds().FirstOrDefault(id => id != null && assetCountMap.ContainsKey(id)) is not { } counted)
                continue;
            long count = assetCountMap[counted], current = count * (item.GetDiscountCampaignInfo()?.price ?? item.originPrice), origin = count * item.originPrice;
            if (item.itemType == UICardOrItemType.Sku)
                (now, full) = (now + current, full + origin);
            else
                (otherNow, otherFull) = (otherNow + current, otherFull + origin);
        }
        // Divided after the summing, so that remainders add up: 15000 + 15000 gives 3, not 1 + 1.
        price = (now / PriceUnit, full / PriceUnit);
        kivergyPrice = (otherNow, otherFull);
        return true;
    }

    static bool IsSoldItem(BaseItemInfo item) => item.itemType is UICardOrItemType.Sku or UICardOrItemType.BSku;

    public bool IsFree() => itemList?.Exists(IsSoldItem) != true;

    public override bool GetIsSupport(UIType uiType = UIType.None) => cardType == UICardOrItemType.U3DCustom
        || cardType != UICardOrItemType.Disable && displayType <= 0
        && GetAssetIds().TrueForAll(id => string.IsNullOrEmpty(id) || LocalAssets.CheckAssetIsValid(id, LoadAssetDefine.BusinessType.Global));
}
