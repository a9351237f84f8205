/*
 * Holds the server's answer to a request for posts by id, along with how the viewer and the writer
 * stand to each other. What a post shows and does arrives as JSON text and is turned into records
 * when it is first read.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json;

/// <summary>Posts asked for by their ids.</summary>
public class ShowOffDetailList
{
    [JsonProperty("show_off_list")] public List<ShowOffDetail> detail_list = [];
    public int has_block, is_follow, is_followed, user_status, is_private;
    public string profile, nickname;
    public OnlineStatus online_status;

    [JsonIgnore] public int follow_status => is_follow;
    [JsonIgnore] public bool IsFriend => is_follow == 1 && is_followed == 1;
    /// <summary>
    /// True for an empty list; the list itself must not be null here.
    /// </summary>
    [JsonIgnore] public bool DetailListIsNull => detail_list.Count == 0;

    public void Remove(string showOffId)
    {
        // Only the first post with this id goes, and an unknown id changes nothing.
        int at = detail_list.FindIndex(post => post.show_off_id == showOffId);
        if (at >= 0)
            detail_list.RemoveAt(at);
    }
}

public class ShowOffDetail
{
    public string user_id, show_off_id, action_data, show_data, dress_data, create_time, show_off_image, poi_space_id, activity_id;
    [JsonProperty("content_type")] public int ContentType;
    [JsonProperty("location_info")] public locationAndCountryCode LocationInfo;
    public int echo_num, echo_unread_num;
    [JsonProperty("privacy_status")] public int PrivacyStatus;
    [JsonProperty("props_content_id")] public string PropsContentID;
    [JsonProperty("is_feature")] public bool IsFeatured;
    [JsonProperty("have_comments")] public bool HaveComments;
    public string profile, nick_name;
    public OnlineStatus online_status;

    ShowData _showData;
    AIMatchResult_Action _actionData;

    /// <summary>
    /// The record is kept after the first successful read, so changing show_data later has no
    /// effect on it. A null result isn't kept, and the text is read again next time.
    /// </summary>
    [JsonIgnore] public ShowData ShowData => _showData ??= Json.Read<ShowData>(show_data ?? "");
    [JsonIgnore] public AIMatchResult_Action ActionData => _actionData ??= Json.Read<AIMatchResult_Action>(action_data ?? "");
}

public class ShowOffDetailReqParams
{
    public string show_off_id, user_id;
}
