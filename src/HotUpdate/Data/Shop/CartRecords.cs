using System.Collections.Generic;
using System.Linq;

namespace App.Data.Models;

/// <summary>One thing in the host's shopping cart.</summary>
public class SkuListItem
{
    public string assetId;
    public List<string> campaign_ids;
    public string skuId;
    public string bSkuId;
    public int count;
    public bool isVip;
    public List<string> objectIdList;

    public string GetItemId() => string.IsNullOrEmpty(skuId) ? bSkuId : skuId;

    public string GetItemType() => CartRecords.TypeOf(skuId, bSkuId);
}

/// <summary>Several things that are sold as one.</summary>
public class Sku2MultiItem
{
    public List<string> assetIds = [];
    public List<string> campaignIds = [];
    public string skuId;
    public string bSkuId;
    public Dictionary<string, int> assetId2Count = [];

    public string GetItemId() => string.IsNullOrEmpty(skuId) ? bSkuId : skuId;

    public string GetItemType() => CartRecords.TypeOf(skuId, bSkuId);

    public bool CheckIsNeedToBuy() => assetIds.Any(id => assetId2Count.TryGetValue(id, out int count) && count == 0);
}

static class CartRecords
{
    public static string TypeOf(string skuId, string bSkuId) =>
        !string.IsNullOrEmpty(skuId) ? UICardOrItemType.Sku : !string.IsNullOrEmpty(bSkuId) ? UICardOrItemType.BSku : UICardOrItemType.None;
}

public class ShopOrderInfo
{
    public int cnt;
    public string item_id;
    public string item_type;
    public string snapshot_id;
}

public class ShopObjectOrderInfo
{
    public string asset_id;
    public List<string> object_id_list;
}
