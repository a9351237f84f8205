/*
 * Answers what a shop card shows before the purchase and how many of it may be bought, from
 * cardType and the items in itemList.
 */
using System.Linq;
using static App.Data.Models.UICardOrItemType;

namespace App.Data.Models;

/// <summary>A card of the item shop.</summary>
public class ShopItemUIItem : BaseUIItemInfo<BaseItemInfo>
{
    /// <summary>The asset to show before the purchase.</summary>
    public string GetPreviewId()
    {
        // An item's own preview wins over the card's first asset; the first id that isn't empty is
        // taken, or null.
        string first = GetFirstAssetId();
        return itemList.Select(i => string.IsNullOrEmpty(i.previewAssetId) ? first : i.previewAssetId).FirstOrDefault(id => !string.IsNullOrEmpty(id));
    }

    public ContentInfo GetItemContent()
    {
        string type = cardType switch { Sku => Sku, Activity => Goods, BSku => BSku, _ => None };
        return itemList.Find(i => i.itemType == type && i.contentList is { Count: > 0 })?.contentList[0];
    }

    /// <summary>
    /// Items without contents are passed over, so the callers can read contentList[0].
    /// </summary>
    BaseItemInfo Sold => itemList.Find(i => i.itemType is Sku or BSku && i.contentList is { Count: > 0 });

    /// <summary>The user couldn't own that many more.</summary>
    public bool CheckNextReachMaximum(int curCount) => Sold is { } item && item.contentList[0].haveNumLimit - item.contentList[0].objectList.Count < curCount;

    public int GetMaxBuyShoppingCount()
    {
        if (Sold is not { } item)
            return 0;
        var content = item.contentList[0];
        // With a limit of 10, 4 owned and 3 to a pack, (10 - 4) / 3 = 2, cut to maxBuyNum. The
        // test for 0 prevents a division by zero.
        return int.Min(content.standardNum == 0 ? 0 : (content.haveNumLimit - content.objectList.Count) / content.standardNum, item.maxBuyNum);
    }

    public override bool GetIsSupport(UIType uiType = UIType.None) =>
        cardType is Sku or BSku or Activity && displayType <= 0 && LocalAssets.CheckAssetIsValid(GetFirstAssetId(), LoadAssetDefine.BusinessType.Shop);
}
