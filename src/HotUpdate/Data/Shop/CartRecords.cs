using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>One thing that is to be bought.</summary>
public class SkuListItem
{
    public string assetId;
    public List<string> campaign_ids;
    public string skuId;
    public string bSkuId;
    public int count;
    public bool isVip;

    /// <summary>What stands somewhere already and is paid with it.</summary>
    public List<string> objectIdList = [];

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

/// <summary>A line of the shop panel's own cart.</summary>
public class ShopCartItem
{
    public SkuListItem skuItem;
    public string assetId;
}

/// <summary>A line of an order, as the host tells of it.</summary>
public class ShopOrderInfo
{
    public int cnt;
    [JsonProperty("item_id")] public string itemId;
    [JsonProperty("item_type")] public string itemType;
    public string snapshot_id;
}

/// <summary>The objects that an order brought.</summary>
public class ShopObjectOrderInfo
{
    [JsonProperty("asset_id")] public string assetId;
    [JsonProperty("object_id_list")] public List<string> objectIdList = [];
}

/// <summary>Cubes to buy, at the price of the snapshot.</summary>
public class SpaceInfo(string skuId, int count = 1, string snapshotId = null)
{
    public string item_id = skuId;
    public string item_type = UICardOrItemType.Sku;
    public int cnt = count;
    public string snapshot_id = snapshotId;
}

public class SpacePruchaseMsg
{
    public List<SpaceInfo> order_info;
}

public class ShopItemAssetInfo
{
    public string path;
    public int category_three;
}

/// <summary>How many of something one may own.</summary>
public class ItemCountDetail
{
    public string sku_id;
    public long have_num_limit, own_count, standard_num;

    /// <summary>There is no room for another portion.</summary>
    public bool CheckReachMaximum() => have_num_limit - own_count < standard_num;
}

public class U3d2NAShoppingCartSkuItemInfo;
