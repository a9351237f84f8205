/*
 * Data for the cart and item pages of the phone app. Members marked JsonIgnore stay on this side.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>What the phone app's shopping cart opens with.</summary>
public class ShoppingCartInfo(string previousPage = null)
{
    /// <summary>
    /// Null until set, unlike the objectIdList of the items, so create the list before adding to
    /// it.
    /// </summary>
    public List<BSkuItemCartInfo> bSkuInfos;
    public List<SkuItemCartInfo> skuInfos;
    public List<string> vipIds;
    public int unlockSpaceCount;
    public List<ActivityInfos> activityInfos;
    public string previousPage = previousPage;
    public bool isRegister;
}

public class SkuItemCartInfo
{
    public string skuId;
    public int count;
    public List<string> campaign_ids, usedAssetList;
}

public class BSkuItemCartInfo
{
    public string bSkuId;
    public int count;
    /// <summary>
    /// Keeps track of the objects behind this entry; the phone app sees just the id and count.
    /// </summary>
    [JsonIgnore] public List<string> objectIdList = [];
    [JsonIgnore] public string assetid;
}

public class ActivityInfos
{
    public string suitId, goodsId;
    public int activityType;
    public string activityUrl, activityAction;
    /// <summary>
    /// Not sent, though the count of the other two item classes is.
    /// </summary>
    [JsonIgnore] public int count;
    [JsonIgnore] public string assetId;
    [JsonIgnore] public List<string> objectIdList = [];
}

/// <summary>What the phone app's page of one item opens with.</summary>
public class ItemDetailInfo
{
    /// <summary>
    /// No attribute renames these, so the snake case names are the JSON keys.
    /// </summary>
    public string bsku_id, sku_id, goods_id, asset_id, card_type, activity_url;
    public int activity_type;
    public bool show_buy, is_half;
    public string previousPage;
    public bool isRegister;
}
