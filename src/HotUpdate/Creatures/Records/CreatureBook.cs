using System.Collections.Generic;
using Newtonsoft.Json;

public partial class PlimmoNet
{
    public class PlimmoMenuInfo
    {
        public string name_key, icon, icon_fill, icon_reverse, country_code, poi_key;
    }

    public class PlimmoMenuConfItem
    {
        public string key, value;
    }

    public class RegionPlimmoInfo
    {
        /// <summary>With commas between them.</summary>
        public string osm_ids;

        public string country_code;

        /// <summary>0 for all, 1 everywhere there, 2 in one part, 3 at one spot.</summary>
        public int region_level;
    }

    public class PoiPlimmoInfo
    {
        public string poi_key;
    }

    public class PlimmoCurrent
    {
        public string lon, lat, country_code;
    }

    public class PlimmoHandBookCityListInfo
    {
        public string city_name_key, osm_id;
    }

    public class RequestGetCityListMsg
    {
        public List<PlimmoHandBookCityListInfo> list;
    }

    public class RequestGetPlimmoOpenRegionConfigMsg
    {
        public bool open_flag;
    }

    public class RequestPlimmoMenuConfMsg
    {
        public List<PlimmoMenuConfItem> haveset, color, region_level, rarity, spot_rarity;
    }

    /// <summary>A page of the book of all creatures.</summary>
    public class RequestGetHandBookListMsg : ICardPage<PlimmoInfo>
    {
        public string last_id;
        public int plimmo_total, own_plimmo_num;
        public List<PlimmoInfo> plimmos;
        public List<PlimmoMenuInfo> menus;

        [JsonIgnore] public bool IsError => plimmos is not { Count: > 0 };

        /// <summary>All that there are.</summary>
        public int GetOwnTotalCount() => plimmo_total;

        /// <summary>Those that were called.</summary>
        public int GetUnlockTotalCount() => own_plimmo_num;

        [JsonIgnore] public List<PlimmoInfo> Cards => plimmos;
        [JsonIgnore] public string Next => last_id;

        /// <summary>What of the book is shown. Lists have commas between their entries.</summary>
        public class RequestParam
        {
            public int plimmo_type;
            public RegionPlimmoInfo region_plimmo;
            public PoiPlimmoInfo poi_plimmo;

            /// <summary>0 for all, 1 those that are missing, 2 those that were called.</summary>
            public int owned;

            public string color = "", rarity = "", last_id = "";
            public int need_menu;

            public RequestParam Copy()
            {
                var copy = (RequestParam)MemberwiseClone();
                copy.region_plimmo = region_plimmo == null ? null
                    : new() { country_code = region_plimmo.country_code, region_level = region_plimmo.region_level, osm_ids = region_plimmo.osm_ids };
                return copy;
            }
        }
    }

    /// <summary>Where somebody's creatures come from, as <see cref="TabRightURLMsg"/> tells it for the pages.</summary>
    public class RequestGetMenuMsg
    {
        public class Summary
        {
            [JsonProperty("plimmo_type")] public int type;
            [JsonProperty("name_key")] public string region_name;
            public string region, background_image, icon;
            [JsonProperty("recent_image_list")] public List<string> plimmo_image_list;
            public int own_count;
        }

        public int menu_type, own_total_count;
        public List<Summary> region_summary, poi_summary;
    }

    public class RequestGetPlimmoDetailMsg : PlimmoInfo
    {
        public string name;
        public int within_range, plimmo_type;
        public PlimmoDetailPoi poi_plimmo;
        public PlimmoDetailRegion region_plimmo;
    }

    /// <summary>Those who live on one land, near somebody.</summary>
    public class RegionPlimmoNearInfo
    {
        public string name_key, icon;
        public List<PlimmoInfo> plimmos;
    }

    /// <summary>Those who live in one kind of place there.</summary>
    public class PoiPlimmoNearInfo : RegionPlimmoNearInfo;

    public class GetPlimmoNearMsg
    {
        public string country_key, place_name, place_default_name_key;
        public List<PoiPlimmoNearInfo> poi_plimmo;
        public List<RegionPlimmoNearInfo> region_plimmo;
    }
}
