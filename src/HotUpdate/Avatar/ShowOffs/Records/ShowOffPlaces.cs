using Newtonsoft.Json;

// Where a post was made.
namespace App.Data.Models;

public class OSMMsg
{
    [JsonProperty("osm_id")] public string osmId;
    [JsonProperty("osm_name")] public string osmName;
    [JsonProperty("osm_show_type")] public string osmShowType;
    public string aliasId, aliasName;
}

/// <summary>A place chosen from the map, or typed.</summary>
public class SelectOSMLocationInfo
{
    public string lon = "", lat = "", osm_id = "", osm_name = "", osm_show_type = "", alias_id = "", alias_name = "";
    public bool isShow = true, isEmpty = true;
    public string user_input_name, avatar;
    public bool is_activity;

    public bool IsExistActivityIcon() => is_activity && (isEmpty || !string.IsNullOrEmpty(avatar));
}

public class CurrentOSMLocationInfo : SelectOSMLocationInfo
{
    public string country_code = "", lon_lat = "";
}

/// <summary>The device's place, sent along with a post.</summary>
public class ShowOffLocationAndCountryCode
{
    public string lon, lat, country_code;
    public string geo_sub_locality, geo_administrative_area, geo_sub_administrative_area, geo_locality, geo_country;
}
