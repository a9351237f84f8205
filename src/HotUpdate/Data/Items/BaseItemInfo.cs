/*
 * Describes what an item contains, costs and is discounted by, as Json.NET reads it, and answers
 * questions about its contents. A BaseItemInfo holds ContentInfo entries, and each of those holds
 * the objects that the user owns of it. After reading, the Complete methods make sure that the
 * lists aren't null. Counting ends in OwnCount, which GetOwnCount calls with the item's own
 * contents and AssetUIItem with those of the menus' store.
 */
using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>One thing that is sold or given away, with all that the user receives.</summary>
public class BaseItemInfo
{
    [JsonProperty("item_type")] public string itemType;
    [JsonProperty("item_id")] public string itemId;
    [JsonProperty("snapshot_id")] public string snapshotId;
    [JsonProperty("preview_asset_id")] public string previewAssetId;
    [JsonProperty("max_buy_num")] public int maxBuyNum;

    /// <summary>In ten-thousandths of the main currency, or in whole units of the other.</summary>
    [JsonProperty("origin_price")] public long originPrice;

    [JsonProperty("campaign_list")] public List<CampaignInfo> campaignList = [];
    [JsonProperty("content_list")] public List<ContentInfo> contentList = [];
    [JsonProperty("node_id")] public string nodeId;
    [JsonProperty("thumb_path")] public string thumbPath;

    /// <summary>
    /// Json.NET calls this once the item is filled. A null in the JSON replaces the empty list of
    /// the initializer, so an empty one is put back here.
    /// </summary>
    [OnDeserialized] void Complete(StreamingContext context) => (campaignList, contentList) = (campaignList.WithoutGaps() ?? [], contentList.WithoutGaps() ?? []);

    ContentInfo First => contentList?.FirstOrDefault();

    /// <summary>
    /// Only contents of type Asset, whereas First takes any type. If the first content isn't an
    /// asset and the second is the asset "a1", GetContentFirstId gives the first one's id and
    /// GetContentFirstAssetId gives "a1".
    /// </summary>
    internal IEnumerable<ContentInfo> Assets => contentList?.Where(c => c.type == ItemIdType.Asset) ?? [];

    public bool GetIsVip() => itemType == UICardOrItemType.Vip;

    public string GetContentFirstId() => First?.id;

    public string GetContentFirstAssetId() => Assets.FirstOrDefault()?.id;

    public HashSet<string> GetAllAssetIds() => [.. Assets.Select(c => c.id)];

    public ItemCategory GetContentFirstCategoryThree() => First?.categoryThree ?? ItemCategory.None;

    public List<ItemCategory> GetContentAllCategoryThree() => contentList?.Select(c => c.categoryThree).ToList() ?? [];

    public CategoryOne GetContentFirstCategoryOne() => First?.categoryOne ?? CategoryOne.None;

    /// <summary>
    /// The first discount in the list, or null; whether it has ended isn't looked at.
    /// </summary>
    public CampaignInfo GetDiscountCampaignInfo() => campaignList?.Find(c => c.type == CampaginType.Discount);

    /// <summary>By content. Free things count as owned, and so do members' things for members only.</summary>
    public Dictionary<string, int> GetOwnCount()
    {
        // A null id can't be a dictionary key and is skipped; of two contents with one id the
        // later count stays.
        var counts = new Dictionary<string, int>();
        foreach (var content in contentList ?? [])
            if (content.id != null)
                counts[content.id] = OwnCount(content);
        return counts;
    }

    /// <summary>
    /// The item's type decides, not only the objects. A Vip item with 3 objects counts 3 for a
    /// member and 0 for anyone else; with no objects a member still gets 1.
    /// </summary>
    internal int OwnCount(ContentInfo content)
    {
        int count = content.objectList?.Count ?? 0;
        return itemType switch
        {
            UICardOrItemType.Free => 1,
            UICardOrItemType.Vip => DataManager.GetMyModel().GetUserIsVip(out _) ? int.Max(count, 1) : 0,
            _ => count,
        };
    }
}

public class ContentInfo
{
    public string id;
    public ItemIdType type;
    [JsonProperty("category_one")] public CategoryOne categoryOne;
    [JsonProperty("category_three")] public ItemCategory categoryThree;
    [JsonProperty("use_type")] public ItemUseType useType = ItemUseType.None;
    [JsonProperty("have_num_limit")] public int haveNumLimit;

    /// <summary>How many the user gets for one purchase.</summary>
    [JsonProperty("standard_num")] public int standardNum = 1;

    [JsonProperty("is_new")] public bool isNew;
    [JsonProperty("object_list")] public List<ObjectItemInfo> objectList = [];
    public Tag tag;
    [JsonProperty("is_support_interactive")] public bool isSupportInteractive;

    /// <summary>
    /// A private method is enough, since Json.NET finds it by its attribute.
    /// </summary>
    [OnDeserialized] void Complete(StreamingContext context) => objectList = objectList.WithoutGaps() ?? [];

    /// <summary>
    /// The number may name either level, so a value that occurs in both enums matches on either
    /// one.
    /// </summary>
    public bool IsCategoryMatch(int category) => category == (int)categoryOne || category == (int)categoryThree;

    public bool IsContain(string objectId) => objectList?.Exists(o => o.objectId == objectId) == true;
}

/// <summary>One of the things that the user owns.</summary>
public class ObjectItemInfo
{
    [JsonProperty("object_id")] public string objectId;
    /// <summary>
    /// Set together with sceneType by AssetUIItem's Reconcile, which frees an object only if its
    /// scene is PersonSpace.
    /// </summary>
    [JsonProperty("is_used")] public bool isUsed;
    [JsonProperty("scene_type")] public ObjectUseSceneType sceneType;
}

public class CampaignInfo
{
    public CampaginType type;
    [JsonProperty("campaign_id")] public string campaignId;
    [JsonProperty("discount_percent")] public int discountPercent;
    /// <summary>
    /// Private, so Json.NET reads it only because of the attribute. It is in milliseconds: 1500
    /// becomes 1 in CampaignEndTime.
    /// </summary>
    [JsonProperty("campaign_end_time")] long _campaignEndTime;
    public long price;

    /// <summary>Seconds.</summary>
    [JsonIgnore] public long CampaignEndTime => _campaignEndTime / 1000;
}

public class Tag
{
    public string substance;
    public int disposable;
}

/// <summary>A badge on a card.</summary>
public class UIItemTag
{
    public int pos;
    [JsonProperty("icon_path")] public string iconPath;
    [JsonProperty("show_name_key")] public string showNameKey;
    [JsonProperty("background_color")] public string backgroundColor;
    [JsonProperty("text_color")] public string textColor;
    /// <summary>
    /// Handed on as it was read, without the division that CampaignEndTime makes.
    /// </summary>
    [JsonProperty("end_time")] public long endTime;
    [JsonProperty("tag_show_type")] public int tagShowType;
}

/// <summary>Where a card leads instead of a purchase.</summary>
public class UIItemActivityInfo
{
    [JsonProperty("activity_type")] public int activityType;
    [JsonProperty("activity_id")] public string activityId;
    [JsonProperty("activity_url")] public string activityURL;
    [JsonProperty("activity_action")] public string activityAction;
    [JsonProperty("activity_type_desc_key")] public string activityTypeDescKey;
    [JsonProperty("activity_action_desc_key")] public string activityActionDescKey;
}
