/*
 * Holds the answer that names somebody for a post, in the shape Json.NET reads it: an
 * EchoMatchingModel with the person and their tags and, inside it, an EchoCard and an
 * EchoLocationInfo. The attributes carry the keys of the JSON, so a field can be renamed in code
 * as long as its key stays. ShowOffInfo is left out of the JSON and has to be set by code.
 * IsOnline is worked out from the raw status at every read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>The data of one square.</summary>
public partial class SquareModel
{
    /// <summary>Who was found for a post.</summary>
    public class EchoMatchingModel
    {
        [JsonProperty("show_off_id")] public string ShowOffID;
        [JsonProperty("userid")] public string Userid;
        [JsonProperty("gender")] public int Gender;
        [JsonProperty("tag_names")] public string[] TagNames;
        [JsonProperty("aposepart")] public string Aposepart;
        [JsonProperty("nickname")] public string Nickname;
        [JsonProperty("profile")] public string Profile;
        [JsonProperty("echo_id")] public string EchoId;
        [JsonProperty("location_info")] public EchoLocationInfo LocationInfo;
        [JsonProperty("label_level")] public int LabelLevel;
        /// <summary>
        /// Filled from label_level_str, so it is the text that goes with the number in LabelLevel.
        /// </summary>
        [JsonProperty("label_level_str")] public string MatchReason;
        /// <summary>
        /// Null when the reply has no echo_card, so read it with a null check, as the tracking of a
        /// match does.
        /// </summary>
        [JsonProperty("echo_card")] public EchoCard EchoData;

        /// <summary>The post that asked.</summary>
        [JsonIgnore] public SquareShowOffInfo ShowOffInfo;

        [JsonProperty("echo_total")] public int EchoTotal;
        [JsonProperty("show_num")] public int ShowNum;
        [JsonProperty("latest_profile_list")] public string[] LatestProfileList;
        [JsonProperty("plimmo_have")] public bool PlimmoHave;
        [JsonProperty("plimmo_image")] public string PlimmoImage;
        /// <summary>
        /// Kept as a raw token, so that an object, a number, a text or null can all be taken in
        /// without failing the whole model.
        /// </summary>
        [JsonProperty("online_status")] public JToken OnlineStatus;

        /// <summary>
        /// True just for an object whose status is 1. A token of another kind, a missing key or a
        /// null status gives false, so {"status": 0} and {} both count as offline.
        /// </summary>
        [JsonIgnore] public bool IsOnline => OnlineStatus is JObject status && (int?)status["status"] == 1;
    }

    public class EchoCard
    {
        [JsonProperty("picUrl")] public string PicUrl;
        [JsonProperty("content")] public string Content;
        [JsonProperty("location")] public string Location;
        [JsonProperty("showOffId")] public string ShowOffId;
        /// <summary>
        /// Numbers here, while EchoLocationInfo keeps its pair as texts.
        /// </summary>
        [JsonProperty("longitude")] public double Longitude;
        [JsonProperty("latitude")] public double Latitude;
        [JsonProperty("userId")] public string UserId;
        [JsonProperty("voiceIcon")] public string VoiceIcon;
        [JsonProperty("voice_emotion_color")] public string VoiceEmotionColor;
        [JsonProperty("voice_text_keywords_one")] public string VoiceTextKeywordsOne;
        [JsonProperty("bottom_image_url")] public string BottomImageURL;
    }
}

/// <summary>Where an echo comes from.</summary>
public class EchoLocationInfo
{
    /// <summary>
    /// Lon and Lat are texts; the string overload of SquareLocationStringHelper.GetDistanceStr
    /// parses such a pair with the invariant culture.
    /// </summary>
    [JsonProperty("lon")] public string Lon;
    [JsonProperty("lat")] public string Lat;
    [JsonProperty("geo_country")] public string GeoCountry;
    [JsonProperty("geo_administrative_area")] public string GeoAdministrativeArea;
    [JsonProperty("geo_locality")] public string GeoLocality;
    [JsonProperty("geo_sub_administrative_area")] public string GeoSubAdministrativeArea;
    [JsonProperty("geo_sub_locality")] public string GeoSubLocality;
    [JsonProperty("geo_thoroughfare")] public string GeoThoroughfare;
    [JsonProperty("country_code")] public string CountryCode;
}
