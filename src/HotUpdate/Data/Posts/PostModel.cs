/*
 * Describes a post as it arrives in JSON, with the enums that name its number codes.
 * PostModelProxy parses the state, ext and buzz texts of a PostModel into objects and passes the
 * content on as text. state_info adds a status's own link and privacy to the same record and goes
 * through PostModelProxy.SetStateInfo. Code that needs just type, ids and content can take a
 * PostModel or a proxy through IBubbleContextProvider.
 */
using Newtonsoft.Json;

namespace App.Data.Models;

public enum PostDataType
{
    /// <summary>
    /// Unnumbered members count from 0, so Photo is 0, NoText 3 and MultiPhoto 5. A name put in
    /// between would shift those behind it and change what received numbers mean.
    /// </summary>
    Photo, Live, Video, NoText, Text, MultiPhoto,
    Team = 201,
    ExchangeMoment = 202,
    Vote = 301,
    Event = 401,
    ObjectKiv = 501,
    FieldTheme = 100001,
}

public enum PostContentShowType { Normal, Fold }

/// <summary>Where a post came from.</summary>
public enum PostSourceFromType
{
    Default = 0, ShareToMoments = 1, ShareKiv = 2, ARSource = 201, ARUnlockAsset = 202, ARLetsKiv = 203,
}

public enum PostBuzzType { Picture = 100, Video = 101 }

/// <summary>What a bubble above an avatar needs of a post.</summary>
public interface IBubbleContextProvider
{
    PostDataType GetContentType();
    string GetUserId();
    string GetContentId();
    string GetContentData();
}

/// <summary>What a user has published. Its bulky parts are JSON texts inside the record.</summary>
public class PostModel : IBubbleContextProvider
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("is_bff")] public int IsBff;
    [JsonProperty("content_id")] public string ContentId;
    [JsonProperty("show_type")] public int ShowType;
    /// <summary>
    /// Local to the running app: JSON neither sets it nor contains it.
    /// </summary>
    [JsonIgnore] public bool isFolderNow;
    [JsonProperty("content_type")] public PostDataType ContentType;
    [JsonProperty("from_type")] public int FromType;
    [JsonProperty("content_state_type")] public int ContentStateType;
    [JsonProperty("state_data")] public string StateData;
    [JsonProperty("content_data")] public string ContentData;
    [JsonProperty("ext_data")] public string ExtData;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("from_result")] public string FromResult;
    [JsonProperty("dress_data")] public Equipments DressData;
    [JsonProperty("buzz_id")] public string BuzzId;
    [JsonProperty("reward_info")] public string RewardInfo;
    [JsonProperty("buzz_info")] public string BuzzInfo;
    [JsonProperty("buzz_topic_info")] public PostBuzzTopicInfo BuzzTopicInfo;

    [JsonIgnore] public bool IsBffFriend => IsBff == 1;

    public PostDataType GetContentType() => ContentType;
    public string GetUserId() => UserId;
    public string GetContentId() => ContentId;
    public string GetContentData() => ContentData;
}

/// <summary>The post that is a user's current status.</summary>
public class state_info : PostModel
{
    /// <summary>
    /// These fields have no attributes, so their names are the JSON keys and must keep their
    /// spelling.
    /// </summary>
    public int is_default;
    public int kiv_index_type;
    public string kiv_index_id;
    public int privacy_status;
    public string docid;
}
