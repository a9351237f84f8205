/*
 * Data for the map square: places, filters, status posts and the ways in. Places and posts name
 * their JSON keys in attributes, so their members can be renamed freely; the other classes use the
 * member names as keys, where a rename changes the message.
 */
using Newtonsoft.Json;

/// <summary>A place of the map.</summary>
public partial class PlaceInfo
{
    [JsonProperty("place_id")] public string PlaceId;
    [JsonProperty("place_name")] public string PlaceName;
    [JsonProperty("place_type")] public string PlaceType;
    [JsonProperty("lon")] public double Lon;
    [JsonProperty("lat")] public double Lat;
    [JsonProperty("country_code")] public string CountryCode;
    [JsonProperty("city")] public string City;
    [JsonProperty("state")] public string State;
    [JsonProperty("present_place")] public bool PresentPlace;
    [JsonProperty("relation_id")] public string RelationId;
    [JsonProperty("screen_value")] public string ScreenValue;
    [JsonProperty("screen_type")] public int ScreenType;
    [JsonProperty("dip_key")] public string DipKey;
    [JsonProperty("icon_url")] public string IconUrl;
    [JsonProperty("is_ip")] public bool IsIp;
}

/// <summary>What the square shows only.</summary>
public class FilterInfo
{
    /// <summary>
    /// The same keys as the screen, dip and icon members of PlaceInfo, so a change to one belongs
    /// in both.
    /// </summary>
    public int screen_type;
    public string screen_value, dip_key, icon_url;
}

/// <summary>Someone's status on the square.</summary>
public partial class SquareStatePostInfo
{
    /// <summary>
    /// The key is is_featured, with a d that the property lacks.
    /// </summary>
    [JsonProperty("is_featured")] public bool IsFeature { get; set; }
    /// <summary>
    /// Kept as text and not parsed here.
    /// </summary>
    [JsonProperty("create_at")] public string CreateTime { get; set; }
    [JsonProperty("userid")] public string UserId { get; set; }
    [JsonProperty("show_off_id")] public string ShowOffId { get; set; }
}

public partial class SquareMsg;

public partial class SquarePlimmoActivityMsg;

/// <summary>How the map square is entered.</summary>
public partial class EnterMapSquareParameters
{
    public SquareMsg SquareMsg;
    public SquarePlimmoActivityMsg SquarePlimmoActivityMsg;
    public SquareShowOffInfo ShowOffInfo;
    public int EntryMode;
    /// <summary>
    /// Starts as "" rather than null, unlike the references above.
    /// </summary>
    public string UserId = "";
}

/// <summary>
/// Not a BaseEnterSceneMsg, so it cannot be passed where one is expected.
/// </summary>
public class EnterStatusPostParams
{
    public string previous_page;
    public bool need_num;
}

/// <summary>
/// When isQuick is false it is left out of the JSON, so a reader has to take a missing key as
/// false.
/// </summary>
public class ShowoffEnterMsg : BaseEnterSceneMsg
{
    public int sourceType;
    public string activityId;

    /// <summary>With the ready-made posts.</summary>
    [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)] public bool isQuick;
}
