/*
 * Carries the data of a focused avatar and, as strings only, the ids and contents of one post.
 */
using Newtonsoft.Json;

/// <summary>Somebody whom the camera went to.</summary>
public class AvatarFocusBaseInfo
{
    public bool isShowOffAvatar, isSingleShowOffAvatar;
    public int followNum, followedNum, followStatus, privacyStatus;
    public double lon, lat;
    public string userId, nickName, briefDescribe, profile, showOffId, showData, actionData, dressData;

    [JsonIgnore]
    public bool isFollow
    {
        // Only 1 counts as following: a status of 2 reads as false, and setting false turns it
        // into 0.
        get => followStatus == 1;
        set => followStatus = value ? 1 : 0;
    }
}

public class EnterShowOffHistoryParams
{
    public string show_off_id, user_id, poi_space_id, action_data, show_data, dress_data, create_time;
}
