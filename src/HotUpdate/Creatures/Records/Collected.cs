using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Newtonsoft.Json;

/// <summary>One creature of somebody's.</summary>
public class CollectPlimmo
{
    public string object_id;

    /// <summary>It lives in the room.</summary>
    public bool is_used;
}

/// <summary>A kind of creature, and all that somebody has of it.</summary>
public class Collect
{
    public string asset_id, image, name, rarity, region, source_name;
    [JsonProperty("own_count")] public int count;
    [JsonProperty("object_list")] public List<CollectPlimmo> object_id_list;

    /// <summary>Null when all of them live in the room.</summary>
    public string FindCanUseCollectPlimmo() => object_id_list?.Find(c => !c.is_used)?.object_id;

    public void SetCollectPlimmoUsed(string objectId, bool isUsed)
    {
        if (object_id_list?.Find(c => c.object_id == objectId) is { } creature)
            creature.is_used = isUsed;
    }

    public int GetCanuseCollectPlimmoCount() => object_id_list?.FindAll(c => !c.is_used).Count ?? 0;
}

/// <summary>A part of a country from which creatures come.</summary>
public class CollectMenu
{
    public string menu_region_key;
    public int region_level;

    public string GetMenuRegionName() => LanguageManager.Instance.GetStringForKey(menu_region_key);
}

/// <summary>Where somebody's creatures come from.</summary>
public class TabRightURLMsg
{
    public int menu_type, own_total_count;
    public List<Summary> region_summary, poi_summary;

    /// <summary>None has come yet.</summary>
    [JsonIgnore] public bool IsError => menu_type == 0;

    /// <summary>Of places and of lands; else only of one or the other.</summary>
    public bool IsCardList() => menu_type == 3;

    public bool IsCollectList() => IsPoiCollectList() || IsNationCollectList();
    public bool IsPoiCollectList() => menu_type == 1;
    public bool IsNationCollectList() => menu_type == 2;

    public bool ExistPoi() => poi_summary != null;
    public bool ExistRegionSummaryMenu() => region_summary is { Count: > 0 };

    /// <summary>The first one; null when there is none.</summary>
    public Summary GetPoiSummary() => poi_summary?.FirstOrDefault();

    /// <inheritdoc cref="GetPoiSummary"/>
    public Summary GetNationSummary() => region_summary?.FirstOrDefault();

    public List<Summary> GetPoiList() => poi_summary;
    public List<Summary> GetRegionSummaryMenuList() => region_summary;
    public int GetRightTabNumTxt() => own_total_count;

    public class Summary
    {
        [JsonProperty("plimmo_type")] public int type;
        public string name_key, poi_key, country_code, background_image, icon, icon_fill;
        [JsonProperty("recent_image_list")] public List<string> plimmo_image_list;
        public int own_count;
    }
}

public class GetCollectListURLMsg : ICardPage<Collect>
{
    [JsonIgnore] public List<Collect> Cards => List;
    [JsonIgnore] public string Next => last_id;

    public int total_count, region_level;
    public string country_code, poi_key, last_id;
    [JsonProperty("list")] public List<Collect> List;
    [JsonProperty("menu_list")] public List<CollectMenu> MenuList;

    public List<Collect> GetList() => List ?? [];
    public List<CollectMenu> GetCollectListMenu() => MenuList ?? [];

    /// <summary>What isn't said isn't asked for.</summary>
    public class RequestParam
    {
        public string country_code, poi_key, last_id;
        public int region_level, plimmo_type, sort_type, need_menu;
    }
}

public class GetRecentListURLMsg
{
    public int total_count;
    [JsonProperty("list")] public List<Collect> List;
}

/// <summary>What a picture of all creatures from somewhere shows.</summary>
public class ShareURLMsg
{
    /// <summary>A land; null for all places.</summary>
    public class RequestParam
    {
        public string country_code;
    }

    public string name_key, country_code, background_image;
    public List<string> recent_image_list;
    public int own_count;
}

public class RequestRecentListParam
{
    public List<string> asset_id;
}
