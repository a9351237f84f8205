using Newtonsoft.Json;

// A picture or video post inside a status.
namespace App.Data.Models;

public class DovSpaceBuzzModel
{
    [JsonProperty("kiv_index_type")] public int KivIndexType;
    [JsonProperty("kiv_index_id")] public string KivIndexId;
    [JsonProperty("kiv_index_userid")] public string KivIndexUserId;
    [JsonProperty("buzz_type")] public int BuzzType;
    [JsonProperty("buzz_id")] public string BuzzId;
    [JsonProperty("create_at")] public long CreationTime;
    [JsonProperty("buzz_data")] public string BuzzData;
    [JsonProperty("ext_data")] public string ExtData;
    [JsonProperty("buzz_topic_info")] public PostBuzzTopicInfo BuzzTopicInfo;
}

public class DovSpaceBuzzDataModel
{
    [JsonProperty("image_width")] public int ImageWidth;
    [JsonProperty("image_height")] public int ImageHeight;
    [JsonProperty("image_url")] public string ImageUrl;
    [JsonProperty("video_width")] public int VideoWidth;
    [JsonProperty("video_height")] public int VideoHeight;
    [JsonProperty("video_url")] public string VideoUrl;
}

public class DovSpaceBuzzExtDataModel
{
    [JsonProperty("kiv_info")] public DovSpaceBuzzExtDataKivModel KivModel;
    [JsonProperty("location_info")] public LocationModel LocationModel;
}

public class DovSpaceBuzzExtDataKivModel
{
    [JsonProperty("state_image_url")] public string StateImageUrl;
    [JsonProperty("kiv_content_type")] public int KivContentType;
    [JsonProperty("kiv_image_url")] public string KivImageUrl;
}

public class DovSpaceBuzzTopicModel
{
    [JsonProperty("topic_id")] public string TopicId;
    [JsonProperty("topic_title")] public string TopicTitle;
}
