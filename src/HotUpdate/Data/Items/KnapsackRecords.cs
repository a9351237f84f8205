/*
 * Describes the bag's replies: the tabs with their banner, and the pages of things in a tab. Tabs
 * may come as "list" or "child_list", and both end up in ItemList. The things are cards, so their
 * counts and ids come from the shared card queries.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>The bag's tabs.</summary>
public class KnapsackMenuMsg
{
    [JsonProperty("cdn_domain")] public string CdnDomain;
    /// <summary>
    /// The setter of ItemListSupport replaces this list and doesn't add to it.
    /// </summary>
    [JsonProperty("list")] public List<KnapsackMenuItem> ItemList;
    [JsonProperty("banner")] public KnapsackBanner Banner;

    /// <summary>Some replies have the tabs under this name.</summary>
    [JsonProperty("child_list")] public List<KnapsackMenuItem> ItemListSupport { set => ItemList = value; }
}

public class KnapsackMenuItem : MenuBaseItem
{
    [JsonProperty("category")] public List<long> Category;
    /// <summary>
    /// Null until GetCategory has run, which refreshes it at each call: categories 12 and 13 give
    /// "12,13".
    /// </summary>
    public string categoryString;

    /// <summary>As requests name them; null without any.</summary>
    public string GetCategory() => categoryString = Category is { Count: > 0 } ? string.Join(',', Category) : null;
}

public class KnapsackBanner
{
    [JsonProperty("cover_url")] public string coverUrl;
    [JsonProperty("start_time")] public long startTime;
    [JsonProperty("end_time")] public long endTime;
    [JsonProperty("skip_type")] public int skipType;
    [JsonProperty("skip_path")] public string skipPath;
}

/// <summary>A page of one tab.</summary>
public class KnapsackMenuDetailMsg
{
    [JsonProperty("menu_id")] public int MenuId;
    [JsonProperty("cdn_domain")] public string CdnDomain;
    public long last_id;
    public int data_flag;
    /// <summary>
    /// Stays empty, not null, when the reply leaves the list out.
    /// </summary>
    [JsonProperty("list")] public List<KnapsackListItem> asset_list = [];
}

/// <summary>Something in the bag.</summary>
public class KnapsackListItem : BaseUIItemInfo<BaseItemInfo>
{
    public int is_support_reuse;

    /// <summary>
    /// Neither the display type, the VIP type nor uiType matters here.
    /// </summary>
    public override bool GetIsSupport(UIType uiType) => cardType == UICardOrItemType.Bag;
}

public class KnapsackObjectItem : BaseItemInfo;

public static class KnapsackHelper
{
    /// <summary>
    /// Counts unused objects: 3 with 1 in use give 2.
    /// </summary>
    public static int GetCount(this KnapsackListItem item) => item.GetLeftCount();
}
