/*
 * Holds the shapes that a post's content text can take, with one root class for each kind, such as
 * ideas, groups, votes or AR decorations. PostModel carries the content as a string and
 * PostModelProxy hands it on unparsed, so whoever reads it has to pick the root class before
 * parsing. Keys that the JSON lacks leave their fields at null or 0.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// The content_data of a post, by its kind.
namespace App.Data.Models;

public class PostIdeaModel
{
    [JsonProperty("content_text")] public string ContentText;
    [JsonProperty("url_list")] public List<PostIdeaImageVideoModel> UrlList;
}

public class PostIdeaImageVideoModel
{
    /// <summary>
    /// One entry has room for a video and an image side by side; sizes that the JSON leaves out are
    /// 0, so test them before dividing for an aspect ratio.
    /// </summary>
    [JsonProperty("video_width")] public int VideoWidth;
    [JsonProperty("video_height")] public int VideoHeight;
    [JsonProperty("video_url")] public string VideoUrl;
    [JsonProperty("image_width")] public int ImageWidth;
    [JsonProperty("image_height")] public int ImageHeight;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("type")] public int Type;
    [JsonProperty("content_text")] public string ContentText;
}

public class PostGroupModel
{
    [JsonProperty("introduction")] public string Introduction;
    [JsonProperty("group_id")] public string GroupId;
    [JsonProperty("team_id")] public string TeamId;
    /// <summary>
    /// This key is in camel case unlike its neighbours. Newtonsoft can overlook case but not
    /// underscores, so team_user_id wouldn't match.
    /// </summary>
    [JsonProperty("teamUserId")] public string TeamUserId;
    [JsonProperty("member_num")] public int MemberNum;
    [JsonProperty("name")] public string GroupName;
}

public class PostVoteModel
{
    [JsonProperty("name")] public string Name;
    [JsonProperty("options")] public List<string> Options;
    [JsonProperty("vote_id")] public string VoteId;
}

public class PostMomentExchangeModel
{
    [JsonProperty("activity_title")] public string ActivityTitle;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("exchange_id")] public string ExchangeId;
    [JsonProperty("exchangeUserid")] public string ExchangeUserid;
}

public class PostAdhesiveModel
{
    [JsonProperty("kivergy_type")] public int AdhesiveType;
    /// <summary>
    /// The attribute alone ties the key kiv_to_people to this differently named field.
    /// </summary>
    [JsonProperty("kiv_to_people")] public PostAdhesivePlayerModel KivToPost;
    [JsonProperty("kiv_to_battery")] public PostAdhesiveBatteryModel KivToBattery;
}

public class PostAdhesivePlayerModel
{
    [JsonProperty("kiv_index_id")] public string KivIndexId;
    /// <summary>
    /// Read from its number, so 101 gives Content; a missing key leaves 0, which no member has.
    /// </summary>
    [JsonProperty("kiv_index_type")] public PostKivIndexType KivIndexType;
    [JsonProperty("kiv_index_userid")] public string UserId;
}

public class PostAdhesiveBatteryModel
{
    [JsonProperty("battery_id")] public string BatteryId;
}

public class PostARDecorationModel
{
    [JsonProperty("space_data")] public SpaceData SpaceData;
    [JsonProperty("image")] public string Image;
    [JsonProperty("type")] public int Type;
    /// <summary>
    /// An object here, not a text as in PostModel. Being a struct it can't be null: without the key
    /// its strings are null.
    /// </summary>
    [JsonProperty("ext_data")] public RealSpaceExt ExtData;
}
