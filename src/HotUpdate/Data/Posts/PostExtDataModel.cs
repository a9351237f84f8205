/*
 * Gives shape to the JSON text in PostModel.ExtData, which PostModelProxy.SetPostModel parses into
 * PostExtDataModel. Each part is an object of its own that stays null when the JSON lacks it, so
 * test a part before using it. An empty text gives no PostExtDataModel at all.
 */
using Newtonsoft.Json;

// The ext_data of a post: where and on what occasion.
namespace App.Data.Models;

public class PostExtDataModel
{
    [JsonProperty("ar_anchor_info")] public ARAnchorModel ARAnchorInfo;
    [JsonProperty("location_info")] public LocationModel LocationModel;
    [JsonProperty("activity_info")] public ActivityModel ActivityModel;
    [JsonProperty("lets_kiv_info")] public LetsKivModel LetsKivModel;
    [JsonProperty("landmark_info")] public LandmarkModel LandmarkModel;
}

public class ARAnchorModel
{
    [JsonProperty("anchor_id")] public string CloudId;
    [JsonProperty("timestamp")] public long Timestamp;
    /// <summary>
    /// A missing key leaves the "0" given here, because initialisers run before the JSON fills the
    /// object.
    /// </summary>
    [JsonProperty("offset_x")] public string OffsetX = "0";
    [JsonProperty("offset_y")] public string OffsetY = "0";
    [JsonProperty("rotation")] public string Rotation = "0";
}

public class LocationModel
{
    /// <summary>
    /// Coordinates stay texts. Code that needs numbers should parse them with the invariant
    /// culture, since "12.5" can turn into 125 where the point separates thousands.
    /// </summary>
    [JsonProperty("lon")] public string Lon;
    [JsonProperty("lat")] public string Lat;
    [JsonProperty("geo_sub_locality")] public string SubLocality;
    [JsonProperty("geo_locality")] public string Locality;
    [JsonProperty("geo_sub_administrative_area")] public string SubAdminArea;
    [JsonProperty("geo_administrative_area")] public string AdminArea;
    [JsonProperty("geo_country")] public string CountryName;
}

/// <summary>
/// AssetInfoModel uses this class too, so a changed key affects both places.
/// </summary>
public class ActivityModel
{
    [JsonProperty("activity_id")] public string ActivityID;
    [JsonProperty("activity_slot_id")] public string ActivitySlotID;
}

public class LetsKivModel
{
    [JsonProperty("chat_lets_kiv_id")] public string LetsKivId;
}

public class LandmarkModel
{
    [JsonProperty("landmark_id")] public string LandmarkId;
    [JsonProperty("seat_id")] public string SeatId;
    [JsonProperty("occupy_id")] public string OccupyId;
    [JsonProperty("occupy_type")] public int OccupyType;
    [JsonProperty("is_seat_occupy")] public int IsSeatOccupy;
    [JsonProperty("is_first_landmark_occupy")] public int IsFirstLandmarkOccupy;
    [JsonProperty("landmark_badge_url")] public string BadgeUrl;
    [JsonProperty("occupy_expect_end_at")] public long OccupyExpectEndAt;
    [JsonProperty("name_key")] public string NameLangKey;
}
