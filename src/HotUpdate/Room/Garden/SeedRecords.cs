using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json;

/// <summary>A page of somebody's own seeds. The garden of a room is <see cref="App.Data.Models.FlowerInfo"/>.</summary>
public class FlowerInfo
{
    [JsonProperty("can_synthesize")] public bool CanSynthesize;
    [JsonProperty("red_point")] public bool RedPoint;

    /// <summary>Where the next page begins; empty on the last one.</summary>
    [JsonProperty("last_id")] public string LastID;
    [JsonProperty("type")] public int Type;
    [JsonProperty("list")] public FlowerSeedItem[] FlowerSeedItems;

    /// <summary>One kind of seed.</summary>
    public class FlowerSeedItem : IComparable<FlowerSeedItem>
    {
        /// <summary>One for each seed that isn't planted.</summary>
        [JsonProperty("object_id_list")] public List<string> ObjectIDList;
        [JsonProperty("image")] public string Image;

        /// <summary>1 marks it as new.</summary>
        [JsonProperty("red_dot_flag")] public int RedDotFlag;
        [JsonProperty("update_time")] public string UpdateTime;
        [JsonProperty("level")] public string Level;
        [JsonProperty("name_key")] public string NameKey;

        /// <summary>Above 0 these are pieces, and so many make a seed.</summary>
        [JsonProperty("limit_count")] public int LimitCount;
        [JsonProperty("seed_id")] public string SeedID;
        [JsonProperty("asset_id")] public string AssetID;
        [JsonProperty("use_status")] public string UseStatus;

        [JsonIgnore] public int OwnCount => ObjectIDList?.Count ?? 0;

        DateTime Updated => DateTime.TryParse(UpdateTime, CultureInfo.InvariantCulture, out var time) ? time : DateTime.MinValue;

        /// <summary>What one has most of comes first, then what came last.</summary>
        public int CompareTo(FlowerSeedItem other) => other == null ? 1
            : other.OwnCount != OwnCount ? other.OwnCount.CompareTo(OwnCount) : other.Updated.CompareTo(Updated);
    }
}

/// <summary>A seed to begin with.</summary>
public class FlowerSeedInfo
{
    [JsonProperty("asset_id")] public string AssetId;
    [JsonProperty("sku_id")] public string SkuId;
    [JsonProperty("goods_id")] public string GoodsID;
    [JsonProperty("image")] public string Image;
    [JsonProperty("level")] public string Level;
    [JsonProperty("card_type")] public string CardType;
    [JsonProperty("price")] public int Price;
    [JsonProperty("update_time")] public long UpdateTime;
    [JsonProperty("name_key")] public string NameKey;
    [JsonProperty("flower_language")] public string FlowerLanguageKey;
    [JsonProperty("background_image")] public string BackgroundImageUrl;
    [JsonProperty("icon")] public string IconUrl;
    [JsonProperty("Backcolor_one")] public string BackColorOne;
    [JsonProperty("Backcolor_two")] public string BackColorTwo;
    [JsonProperty("Polished_image")] public string PolishedImageUrl;

    [JsonIgnore] public bool IsInteractCard => CardType == "interact";
}

public class BeginnerFlowerSeedListResponse
{
    [JsonProperty("List")] public List<FlowerSeedInfo> FlowerSeedList;
}

/// <summary>Pollen that becomes seeds when there is enough of it.</summary>
public class PollenInfo
{
    [JsonProperty("red_point")] public bool RedPoint;
    [JsonProperty("last_id")] public string LastId;
    [JsonProperty("pollen_list")] public PollenItem[] PollenList;

    public class PollenItem
    {
        [JsonProperty("asset_id")] public string AssetId;
        [JsonProperty("image")] public string Image;
        [JsonProperty("red_point")] public bool RedPoint;
        [JsonProperty("have_num")] public long HaveNum;

        /// <summary>What a seed takes.</summary>
        [JsonProperty("num")] public int Num;
        [JsonProperty("name_key")] public string NameKey;
        [JsonProperty("mutation_level")] public string MutationLevel;
        [JsonProperty("create_at")] public string CreateAt;
    }
}
