/*
 * Carries the content of a post or echo: its texts, voice, place, prop and activity. These are
 * plain records for JSON, where a field without JsonProperty uses its own name as key, so renaming
 * one changes the format.
 */
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>What a post or an echo shows.</summary>
public class ShowData
{
    public string props_id;
    /// <summary>
    /// The key is spelled differently from the field; other code has to use the field's spelling.
    /// </summary>
    [JsonProperty("asset_id")] public string assest_id;
    public int props_type;
    public PropsData props_data;
    public string timbre_id, voice_uri, voice_uri_new;
    public int voice_duration;
    public string origin_voice_text, voice_to_text, final_text, text_language, voice_icon, voice_volume;
    public string[] voice_text_keywords;
    public string voice_text_keywords_one, voice_emotion, voice_emotion_color, custom_location_name, custom_location_osm_id;
    public string custom_location_osm_name, custom_location_alias_id, custom_location_alias_name, osm_show_type, place_name;
    public bool is_show_location;
    public PublishActivityInfo activity_info;
    public string action_text, state_image, voice_emotion_color_sec, voice_emotion_color_third;

    /// <summary>
    /// A shallow copy. Setting final_text on it leaves the first one alone, but props_data,
    /// activity_info and the voice_text_keywords array are shared, so a change inside them shows in
    /// both.
    /// </summary>
    public ShowData Copy() => (ShowData)MemberwiseClone();
}

/// <summary>What the prop beside a post carries.</summary>
public class PropsData
{
    public int video_height, image_height;
    public string video_url, image_url;
    public int video_width, image_width;
    public string content_text, contentId;
    public bool color_block;
}

/// <summary>The activity that a post joins.</summary>
public class PublishActivityInfo
{
    [JsonProperty("activity_id")] public string activityId;
    [JsonProperty("activity_type")] public int activityType;
    [JsonProperty("icon_url")] public string iconUrl;
    [JsonProperty("topic_color")] public string topicColor;
    [JsonProperty("bottom_imageUrl")] public string bottomImageUrl;
    [JsonProperty("url_h5")] public string urlH5;
    /// <summary>
    /// The key's spelling is part of the format and has to stay as it is, like the mixed styles of
    /// the keys around it.
    /// </summary>
    [JsonProperty("langing_pageType")] public int langingPageType;
    [JsonProperty("bubble_treadUrl")] public string bubbleTreadUrl;
    [JsonProperty("name_text")] public string nameText;
    [JsonProperty("self_page_poster_url")] public string selfPagePosterUrl;
}
