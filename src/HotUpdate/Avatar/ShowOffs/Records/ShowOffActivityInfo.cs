/*
 * Describes a topic and the look of its pages, and decides whether a post's text belongs to it.
 * ShowOffActivityInfo is the root; its content leads to the visual elements, the landing page and
 * the places, any of which may be null when the JSON lacks them. Only the root has logic: IsMatch
 * looks for the topic's match texts in a ShowOffInfos.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A topic that posts can join.</summary>
public class ShowOffActivityInfo
{
    [JsonProperty("activity_id")] public string activityID;
    [JsonProperty("activity_type")] public int activityType;
    [JsonProperty("name_text")] public string nameText;
    [JsonProperty("desc_text")] public string descText;
    [JsonProperty("content")] public ActivityContent activityContent;
    [JsonProperty("punch_match_text")] public string[] punchMatchText;
    [JsonProperty("current_prop")] public string[] currentProp;
    [JsonProperty("alias_name")] public string AliasName;
    [JsonProperty("activity_sub_type")] public int ActivitySubType;
    [JsonProperty("participate_content_text")] public string participateContentText;

    /// <summary>
    /// A missing list becomes an empty one, so callers can loop without a null check. The field
    /// itself stays null.
    /// </summary>
    public string[] GetMatchText() => punchMatchText ?? [];
    public string[] GetCurrentProp() => currentProp ?? [];

    /// <summary>Whether the post's text speaks of this topic.</summary>
    public bool IsMatch(ShowOffInfos info)
    {
        // Both the text and its current version are searched, and a hit in either is enough. They
        // are never joined, so a match text cannot span the two.
        string[] texts = [info.showoffTxt, info.showoffTxt_cur];
        // Compared by exact characters, so case matters: "sea" is found in "by the sea" and in
        // "seaside", but not in "By the Sea". Empty or null post texts are skipped, and a topic
        // without match texts matches nothing.
        return GetMatchText().Any(m => texts.Any(t => !string.IsNullOrEmpty(t) && t.Contains(m, System.StringComparison.Ordinal)));
    }
}

public class ActivityContent
{
    [JsonProperty("activity_element")] public ActivityElemtnt activityElemtnt;
    [JsonProperty("landing_page")] public ActivityLandingPage landingPage;
    [JsonProperty("play_desc_text")] public string PlayDescText;
    [JsonProperty("prize_desc_text")] public string PrizeDescText;
    [JsonProperty("play_type_text")] public string playTypeText;
    [JsonProperty("aggre_place")] public ActivityAggrePlace AggrePlace;
    [JsonProperty("activity_action_id")] public string activityActionId;
}

public class ActivityElemtnt
{
    [JsonProperty("icon_url")] public string IconUrl;
    [JsonProperty("topic_color")] public string TopicColor;
    [JsonProperty("bubble_tread_url")] public string BubbleTreadUrl;
    [JsonProperty("bottom_image_url")] public string BottomImageUrl;
    [JsonProperty("self_page_poster_url")] public string SelfPagePosterUrl;
    [JsonProperty("select_box_url")] public string SelectBoxURL;
}

public class ActivityLandingPage
{
    [JsonProperty("page_type")] public int pageType;
    [JsonProperty("url_h5")] public string urlH5;
    [JsonProperty("page_background_url")] public string PageBackgroundUrl;
    [JsonProperty("title_key_text")] public string TitleKeyText;
    [JsonProperty("desc_key_text")] public string DescKeyText;
    [JsonProperty("sub_title_key1_text")] public string SubTitleKey1Text;
    [JsonProperty("sub_desc_key1_text")] public string SubDescKey1Text;
    [JsonProperty("sub_title_key2_text")] public string SubTitleKey2Text;
    [JsonProperty("sub_desc_key2_text")] public string SubDescKey2Text;
}

public class ActivityAggrePlace
{
    [JsonProperty("aggre_type")] public int AggreType;
    [JsonProperty("aggre_name_key_text")] public string AggreNameKeyText;
    /// <summary>
    /// The property shares its name with the type of its elements. It is null when the key is
    /// missing.
    /// </summary>
    [JsonProperty("aggre_info_list")] public List<AggreInfoList> AggreInfoList;
}

public class AggreInfoList
{
    /// <summary>
    /// Kept as text just as received; whoever calculates with them has to parse them, independently
    /// of the device's culture.
    /// </summary>
    public string lon, lat;
}

public class ActivityAssemblyInfo
{
    /// <summary>
    /// No getter replaces null by an empty array here, unlike GetMatchText, so readers have to
    /// check.
    /// </summary>
    [JsonProperty("distanceAtmosParticleUrls")] public string[] DistanceAtmosParticleUrls;
}
