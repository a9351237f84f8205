/*
 * Holds one post as the server sends it and answers what the page asks about it: place, colours,
 * texts, assets and the picture of its prop. Most answers are worked out from ShowData on the spot
 * and fall back to null, an empty text or a default when it is missing. The outfit and the
 * picture's address are worked out on demand and then kept. GetImageUrl and DeleteImageUrl share
 * _imageUrl, whose null and empty values mean different things.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json;

public partial class ShowOffListURLMsg
{
    /// <summary>One post of a person.</summary>
    public class ShowOffItem
    {
        const int FriendsOnly = 1;

        /// <summary>What is shown for the colours that moods were sent with over time.</summary>
        static readonly Dictionary<string, string> _colorMap = new()
        {
            ["#F6A4E2"] = "#FDB0F6", ["#FD9BDC"] = "#FDB0F6", ["#E98465"] = "#F5854E", ["#E17F56"] = "#F5854E",
            ["#69B7E5"] = "#48C9F8", ["#4FBDE4"] = "#48C9F8", ["#9C82F4"] = "#AE87FD", ["#997CFA"] = "#AE87FD",
            ["#8DA100"] = "#8FAD00", ["#889F00"] = "#8FAD00", ["#FFE06D"] = "#FFF028", ["#FFD432"] = "#FFF028",
            ["#79FFA4"] = "#59FFA9", ["#5BFF96"] = "#59FFA9",
        };

        [JsonProperty("show_off_id")] public string ShowOffID;
        [JsonProperty("user_id")] public string Userid;
        [JsonProperty("show_data"), JsonConverter(typeof(TextOrRecord<ShowData>))] public ShowData ShowData;
        [JsonProperty("action_data"), JsonConverter(typeof(TextOrRecord<AIMatchResult_Action>))] public AIMatchResult_Action ActionData;

        /// <summary>In milliseconds.</summary>
        [JsonProperty("create_time")] public string CreateTime;
        [JsonProperty("dress_data")] public string DressDataStr;

        /// <summary>3 for a status.</summary>
        [JsonProperty("content_type")] public int ContentType;
        [JsonProperty("privacy_status")] public int PrivacyStatus;
        [JsonProperty("location_info")] public locationAndCountryCode LocationInfo;
        [JsonProperty("props_content_id")] public string PropsContentID;
        [JsonProperty("echo_num")] public int EchoNum;
        [JsonProperty("echo_unread_num")] public int EchoUnreadNum;
        [JsonProperty("is_read")] public bool IsRead;
        [JsonProperty("is_featured")] public bool IsFeatured;
        [JsonProperty("have_comments")] public bool HaveComments;
        [JsonProperty("show_off_image")] public string ShowOffImage;

        /// <summary>Null until it is asked for, empty when there is none.</summary>
        [JsonIgnore] public string _imageUrl;

        /// <summary>
        /// Only an outfit that was found is kept; after a null the text is looked at again at the
        /// next call. Once it is set, a new DressDataStr is not noticed.
        /// </summary>
        Equipments _dressData;

        /// <summary>Null when there is none or it can't be read.</summary>
        [JsonIgnore] public Equipments DressData =>
            _dressData ??= string.IsNullOrEmpty(DressDataStr) ? null : PackedOutfit.Read(DressDataStr);

        [JsonIgnore] public bool IsStatus => ContentType == 3;
        /// <summary>
        /// A post without a place gives 0 here and in Lat, which can't be told from a real 0,0.
        /// Check LocationInfo where that matters.
        /// </summary>
        [JsonIgnore] public double Lon => LocationInfo?.lon ?? 0;
        [JsonIgnore] public double Lat => LocationInfo?.lat ?? 0;

        /// <summary>All that the avatar needs to act it out.</summary>
        public HashSet<string> GetAssetIds()
        {
            // Missing parts come in as null and are filtered out at the end. The set also drops an
            // id that both the action and the outfit name.
            var ids = new List<string> { ActionData?.GetPreAction()?.AssetId, ShowData?.assest_id };
            ids.AddRange(ActionData?.GetAssetIdsActionList() ?? []);
            ids.AddRange(DressData?.GetAssetIds() ?? []);
            return [.. ids.Where(id => !string.IsNullOrEmpty(id))];
        }

        public bool ShowFriendCanSee() => PrivacyStatus == FriendsOnly;

        /// <summary>In the user's time; the earliest there is when the post doesn't know.</summary>
        public DateTime GetDateTime() =>
            long.TryParse(CreateTime, NumberStyles.Integer, CultureInfo.InvariantCulture, out long at)
                && at is >= 0 and < 253_402_214_400_000
                ? TimerUtility.GetDateTime(at)
                : default;

        public string GetObjectId() => ShowData?.props_id;

        public void DeleteImageUrl()
        {
            // The address is cleared in the record too, so that code reading props_data directly
            // doesn't find the old picture.
            if (ShowData?.props_data is { } props)
                props.image_url = null;
            // Empty and not null: null would make the next GetImageUrl ask the server again, while
            // empty is answered at once as "no picture".
            _imageUrl = "";
        }

        public string GetShowOffTxt() => ShowData == null ? null : ShowOffHelper.GetBubbleTxt(ShowData);
        public string GetAssetId() => ShowData?.assest_id;
        public string GetVoiceUrl() => ShowData == null ? null : ShowOffHelper.GetVoiceUrl(ShowData);

        public bool IsValid()
        {
            // Only a null id fails, and it is logged; an empty one passes.
            if (ShowOffID == null)
                YLog.Error("ShowOffMsg GetShowOffId() == null");
            return ShowOffID != null;
        }

        public string GetShowOffId() => ShowOffID;
        public string GetPropsContentID() => PropsContentID;
        /// <summary>
        /// Longitude comes first. The invariant culture keeps the decimal point a point, as in
        /// "12.5,-3.25"; a decimal comma would blur with the separator.
        /// </summary>
        public string GetPushPosition() => string.Format(CultureInfo.InvariantCulture, "{0},{1}", Lon, Lat);
        /// <summary>
        /// A new list, so the caller can change it without touching the post.
        /// </summary>
        public List<string> GetKeyWords() => ShowData?.voice_text_keywords?.ToList();
        public bool IsShowLocation() => ShowData?.is_show_location ?? false;
        public string GetRoad() => ShowData?.place_name;

        /// <summary>The place's name, else where it is.</summary>
        public string GetLocation() => ShowData == null ? null
            : PersonalHomePageHelper.GetLocation(ShowData) is not "" and var name ? name
            : LonggitudeLatitudeUtil.FormatLongitudeAndLatitude(Lon, Lat);

        /// <summary>
        /// The topic colour of an activity wins over the mood. Otherwise the mood's colour goes
        /// through _colorMap and then EmotionColors.Ground: "#E98465" enters Ground as "#F5854E".
        /// </summary>
        public Color GetVoiceEmotionColor() =>
            ColorOf(ShowData?.activity_info?.topicColor is { Length: > 0 } topic ? topic : EmotionColors.Ground(GetVoiceEmotionColorStr()));
        public Color GetSecondColor() => ColorOf(ShowData?.voice_emotion_color_sec);
        public Color GetThirdColor() => ColorOf(ShowData?.voice_emotion_color_third);

        /// <summary>
        /// A text that can't be parsed as a colour ends as the page's default and not as an error.
        /// </summary>
        static Color ColorOf(string text) => ColorExtension.TryParse(text, out var color) ? color : PersonalHomePageConst.DefaultColor;

        /// <summary>
        /// The lookup is exact, capitals included: "#F6A4E2" becomes "#FDB0F6", but "#f6a4e2" isn't
        /// in the map and comes back as it was sent. No colour gives an empty text.
        /// </summary>
        public string GetVoiceEmotionColorStr() =>
            GetVoiceEmotionColorString() is not { Length: > 0 } sent ? "" : _colorMap.GetValueOrDefault(sent, sent);

        /// <summary>
        /// The colour as it was sent, before the map is applied.
        /// </summary>
        public string GetVoiceEmotionColorString() => ShowData?.voice_emotion_color;
        public bool ShowEchoEntry() => true;
        public bool IsActivity() => !string.IsNullOrEmpty(ShowData?.activity_info?.activityId);
        public string GetEventBgUrl() => ShowData?.activity_info?.selfPagePosterUrl;

        /// <summary>The picture on the prop beside the avatar; empty without one.</summary>
        /// <param name="failed">Nobody knows just now: it goes on being asked for.</param>
        public void GetImageUrl(Lifetime life, Action<string> success, Action failed)
        {
            // Without a post id or a prop there is nothing to ask for, so "no picture" is settled
            // here. An address that is already known stays.
            if (string.IsNullOrEmpty(ShowOffID) || string.IsNullOrEmpty(GetObjectId()))
                _imageUrl ??= "";
            // A known answer calls success before this method returns, so callers must be ready
            // for it by then.
            if (_imageUrl != null)
                success(_imageUrl);
            else
                PropsContentList.Fetch(life, ShowOffID, GetObjectId(), image =>
                {
                    // On failure _imageUrl stays null, and the next call asks again. Any other
                    // answer, an empty one included, is kept for good.
                    if (image == null)
                        failed();
                    else
                        success(_imageUrl = image);
                });
        }
    }
}
