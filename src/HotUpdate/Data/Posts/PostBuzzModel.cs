/*
 * Maps the JSON of a picture or video post to plain classes, which Newtonsoft fills by the names
 * in the attributes. PostBuzzModel is the record, and PostBuzzResultModel wraps it under its own
 * key. Nested objects such as UserInfo come out of the same parse, while ExtraData, BuzzData and
 * RecordData are strings whose content needs a parse of its own.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// A picture or video post of its own.
namespace App.Data.Models;

public class PostBuzzModel
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("buzz_id")] public string BuzzId;
    [JsonProperty("user_info")] public PostBuzzUserInfo UserInfo;
    [JsonProperty("kiv_index_id")] public string KivIndexId;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("content_type")] public string ContentType;
    [JsonProperty("state_image_url")] public string StateImageUrl;
    [JsonProperty("kiv_index_type")] public int KivIndexType;
    [JsonProperty("ext_data")] public string ExtraData;
    /// <summary>
    /// PostBuzzProxy casts this to PostBuzzType without a check: 100 becomes Picture, 101 Video,
    /// and another number stays an enum value without a name.
    /// </summary>
    [JsonProperty("buzz_type")] public int BuzzType;
    [JsonProperty("topic_id")] public string BuzzTopicId;
    /// <summary>
    /// PostBuzzProxy reads this text into PostBuzzDataModel; a null or empty text gives null there
    /// instead of an object.
    /// </summary>
    [JsonProperty("buzz_data")] public string BuzzData;
    [JsonProperty("record_data")] public string RecordData;
    [JsonProperty("buzz_topic_info")] public PostBuzzTopicInfo BuzzTopicInfo;
}

public class PostBuzzResultModel
{
    [JsonProperty("buzz_content_info")] public PostBuzzModel BuzzModel;
}

public class PostBuzzDataModel
{
    [JsonProperty("image_width")] public int ImageWidth;
    [JsonProperty("image_height")] public int ImageHeight;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("video_width")] public int VideoWidth;
    [JsonProperty("video_height")] public int VideoHeight;
    [JsonProperty("video_url")] public string VideoUrl;
}

public class PostBuzzRecordDataModel
{
    [JsonProperty("event_info")] public List<PostBuzzRecordEventDataModel> EventInfo;
    [JsonProperty("content_info")] public List<PostBuzzRecordContentDataModel> ContentInfo;
    /// <summary>
    /// Without an attribute the field's own name is the JSON key, so renaming it changes what is
    /// read and written.
    /// </summary>
    public bool FirstFrameHasAvatar;
}

public class PostBuzzRecordEventDataModel
{
    [JsonProperty("event_id")] public string EventId;
    [JsonProperty("event_userid")] public string EventUserId;
}

public class PostBuzzRecordContentDataModel
{
    [JsonProperty("content_id")] public string ContentId;
    [JsonProperty("content_userid")] public string ContentUserId;
}

public class PostBuzzUserInfo
{
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("nickname")] public string NickName;
}

public class PostBuzzTopicInfo
{
    [JsonProperty("topic_id")] public string TopicId;
    [JsonProperty("topic_title")] public string TopicTitle;
}
