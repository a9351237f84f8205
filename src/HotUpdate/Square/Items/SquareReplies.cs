/*
 * Holds the shapes that Json.NET fills from the square's replies, and plain carriers for a return
 * from another page and for a request. Where a field has a JsonProperty, that string is the
 * contract with the sender, and the field's own name can change without touching the JSON. Nothing
 * is validated here: a key that is missing leaves its field at the default, which is null for
 * strings, lists and nested objects.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>Who is around a place.</summary>
public partial class SquareMsg
{
    /// <summary>
    /// Null rather than empty when the reply leaves the key out, so check before looping.
    /// </summary>
    [JsonProperty("showoff_list")] public List<SquareShowOffInfo> ShowOffInfos;
    [JsonProperty("user_infos")] public List<SquareUserInfo> UserInfos;
    [JsonProperty("place_info")] public PlaceInfo PlaceInfo;
    [JsonProperty("last_page")] public bool LastPage;
    [JsonProperty("hint_info")] public HintInfo HintInfo;
    [JsonProperty("recommend_info")] public RecommendInfo RecommendInfo;
}

public class HintInfo
{
    [JsonProperty("profiles")] public List<string> Porfiles;
    [JsonProperty("num")] public int Num;
}

public class RecommendInfo
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("nickname")] public string NickName;
    [JsonProperty("profile")] public string Profile;
}

public class MyUserInfo
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("nickname")] public string NickName;
    [JsonProperty("profile")] public string Profile;
}

/// <summary>
/// Numbers and flags aren't nullable, so a temperature missing from the JSON can't be told from a
/// real 0.
/// </summary>
public class SquareWeatherInfo
{
    [JsonProperty("sky_color")] public string SkyColor;
    [JsonProperty("weather")] public string Weather;
    [JsonProperty("rainbow")] public bool Rainbow;
    [JsonProperty("tyndall_effect")] public bool TyndallEffect;
    [JsonProperty("time_left")] public int TimeLeft;
    [JsonProperty("temperature")] public double Temperature;
}

/// <summary>What is on with the creatures.</summary>
public partial class SquarePlimmoActivityMsg
{
    [JsonProperty("cdn_domain")] public string CdnDomain;
    [JsonProperty("item_info")] public ItemInfo ItemInfo;
    [JsonProperty("last_id")] public int LastId;
}

public class ItemInfo
{
    [JsonProperty("activity_id")] public string ActivityId;
    [JsonProperty("activity_type")] public int ActivityType;
    [JsonProperty("start_time")] public long StartTime;
    [JsonProperty("end_time")] public long EndTime;
    [JsonProperty("position")] public int Position;
    [JsonProperty("img_url")] public string ImgUrl;
    [JsonProperty("show_name_key")] public string ShowNameKey;
    [JsonProperty("link_url")] public string LinkUrl;
}

/// <summary>What invites to meet strangers.</summary>
public class SquareFloatingActivityMsg
{
    [JsonProperty("badgeIcon")] public string BadgeIcon;
    [JsonProperty("displayTexts")] public List<DisplayText> DisplayTexts;
}

public class DisplayText
{
    [JsonProperty("text")] public string Text;
    [JsonProperty("params")] public List<DisplayParam> Params;
}

public class DisplayParam
{
    [JsonProperty("type")] public int Type;
    /// <summary>
    /// Text whatever Type holds, so any conversion is left to the reader of the parameter.
    /// </summary>
    [JsonProperty("value")] public string Value;
}

/// <summary>From which page of the phone app somebody comes back, and which place to show.</summary>
public class BackToHomeParam
{
    /// <summary>
    /// Without attributes the field names themselves serve as JSON keys, so renaming one changes
    /// what is read.
    /// </summary>
    public string backFromPage, place_id, place_name, place_type, relation_id;
    public double lon, lat;
    public int screen_type;
    public string screen_value, dip_key, icon_url;
}

/// <summary>Over which edge of the square.</summary>
public enum RefreshDirection { None, Up, Down, Left, Right }

public class SquareRequestParameters
{
    /// <summary>
    /// Two positions are kept apart, that of the place and the current one below. Both are 0, 0
    /// until set, which is also a real point on the map.
    /// </summary>
    public double placeLon, placeLat;
    /// <summary>
    /// The ids start as empty strings, but countryCode stays null until somebody sets it.
    /// </summary>
    public string placeId = "", placeType = "", countryCode;
    public bool isPermissions;
    public double currentLon, currentLat;
    public int direction;
    public string showOffId = "", lastUserId = "";
    public bool isNew;
    public string relationId = "", screenValue = "";
    public int screenType, pageNum;
}
