/*
 * Holds one post of an answer list, read from JSON or made from an ordinary post. Location and
 * reason arrive as raw values and are worked out when asked for. The location is then kept, while
 * the reason is looked up on each call and so follows a change of language.
 */
using App.Common.Localization;
using Newtonsoft.Json;

/// <summary>A post among those that answer another one.</summary>
public class EchoSquareShowOffInfo : SquareShowOffInfo
{
    const int ReasonInWords = 1002;

    [JsonProperty("location_info")] public string _EchoLocationInfo;
    [JsonProperty("echo_show_off_id")] public string EchoShowOffId;
    [JsonProperty("unread")] public bool Unread;
    [JsonProperty("followed_status")] public int FollowedStatus;
    [JsonProperty("label_level")] public int _LabelLevel;
    [JsonProperty("label_level_str")] public string _LabelLevelStr;

    EchoLocationInfo location;

    public EchoSquareShowOffInfo() { }

    /// <summary>
    /// Both ids become that of the post itself. Unread, FollowedStatus, the label and the location
    /// text are not copied, so MatchReason is empty for such a post.
    /// </summary>
    public EchoSquareShowOffInfo(SquareShowOffInfo post)
    {
        (UserId, NickName, ShowOffId, EchoShowOffId) = (post.UserId, post.NickName, post.ShowOffId, post.ShowOffId);
        (_DressDataStr, _ActionDataStr, _ShowDataStr) = (post._DressDataStr, post._ActionDataStr, post._ShowDataStr);
        (CreateTime, Lat, Lon, EchoNum, Profile) = (post.CreateTime, post.Lat, post.Lon, post.EchoNum, post.Profile);
        (PrivacyStatus, FiveFlag, FollowStatus, IsBff, IsVip) = (post.PrivacyStatus, post.FiveFlag, post.FollowStatus, post.IsBff, post.IsVip);
        OnlineStatus = post.OnlineStatus;
    }

    /// <summary>
    /// Kept after the first successful read, so a later change of the text has no effect.
    /// </summary>
    [JsonIgnore] public EchoLocationInfo LocationInfo => location ??= Json.Read<EchoLocationInfo>(_EchoLocationInfo ?? "");

    /// <summary>Why it is shown, in the user's language; empty when there is no reason to tell.</summary>
    [JsonIgnore] public string MatchReason => _LabelLevel == ReasonInWords
        ? _LabelLevelStr
        : ReasonOf(_LabelLevel) is { } reason ? LanguageManager.Instance.GetStringForKey("map_echo_echolistpage_tag_" + reason) : "";

    /// <summary>
    /// Several levels share a word: 6001 and 6005 both lead to the key that ends in "happy". An
    /// unknown level gives null, and so no reason is shown.
    /// </summary>
    static string ReasonOf(int level) => level switch
    {
        1001 => "similar",
        2000 => "closest",
        3000 => "justnow",
        4000 => "firstboop",
        5000 => "socialseek",
        6001 or 6005 or 6010 or 6011 => "happy",
        6002 or 6008 => "angry",
        6003 or 6004 => "sad",
        6006 => "afraid",
        6007 => "anxious",
        6009 => "shocked",
        6012 => "chill",
        7000 => "following",
        8000 => "friend",
        _ => null,
    };
}
