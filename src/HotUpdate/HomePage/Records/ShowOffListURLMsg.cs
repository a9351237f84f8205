/*
 * Holds a person's posts with the viewer's relation to that person, finds the neighbours of a post
 * and gathers the assets of them all. The list may be null, and the methods that go through it
 * allow for that. RecommendDetailURLMsg describes a single post with its writer and turns itself
 * into a list of one, so that the same page code can play it. ShowOffItem, nested in the other
 * half of the class, holds the posts themselves.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Newtonsoft.Json;

/// <summary>A person's posts, and how the viewer and that person stand to each other.</summary>
public partial class ShowOffListURLMsg
{
    [JsonProperty("show_off_list")] public List<ShowOffItem> ShowOffList;

    /// <summary>How many there are on the server.</summary>
    [JsonProperty("show_off_num")] public int ShowOffNum;
    public int has_block, is_follow, is_followed;

    /// <summary>An <see cref="AccountState"/>.</summary>
    public int user_status;
    public int is_private;

    /// <summary>How many of the posts can be met here; the others are footprints.</summary>
    public int foot_num;
    [JsonProperty("online_status")] public OnlineStatus OnlineStatus;
    [JsonProperty("next_id")] public string NextId;
    public string profile;
    [JsonProperty("nickname")] public string nick_name;
    public int is_bff;
    public bool is_vip;

    /// <summary>
    /// Not part of the server's JSON; whoever pages through the list sets these.
    /// </summary>
    [JsonIgnore] public bool isBottom, isTop;

    /// <summary>The phone wants to hear when all of these are read, and has heard it.</summary>
    [JsonIgnore] public bool isNeedSendReadAll, isSendReadAll2Native;

    /// <summary>
    /// Filled by the first GetNaMsg and kept from then on.
    /// </summary>
    PersonalHomePageNaMsg _naMsg;

    public class RequestParam : RequestDic
    {
        public string content_userid;

        public Dictionary<string, object> GetDic() => new() { ["content_userid"] = content_userid };
    }

    [JsonIgnore] public int follow_status => is_follow;
    /// <summary>
    /// Both directions are needed: following without being followed back is no friendship.
    /// </summary>
    [JsonIgnore] public bool IsFriend => is_follow == 1 && is_followed == 1;
    /// <summary>
    /// With 5 posts on the server and 3 that can be met here, the other 2 are footprints and this
    /// is true.
    /// </summary>
    [JsonIgnore] public bool NeedShowFootPrint => foot_num < ShowOffNum;

    public bool GetPreviousShowOff(string showOffId, out ShowOffItem item) => Beside(showOffId, -1, out item);
    public bool GetNextShowOff(string showOffId, out ShowOffItem item) => Beside(showOffId, 1, out item);

    /// <summary>
    /// Looks for the post that lies step places from the given one. False covers an empty id, a
    /// missing list, an unknown id and either end of the list; only the unknown id is logged.
    /// </summary>
    bool Beside(string showOffId, int step, out ShowOffItem item)
    {
        item = null;
        if (string.IsNullOrEmpty(showOffId) || ShowOffList == null)
            return false;
        int at = ShowOffList.FindIndex(post => post.ShowOffID == showOffId);
        if (at < 0)
        {
            YLog.Error("ShowOffMsg GetLastShowOff index == -1");
            return false;
        }
        // An index outside the list gives null and doesn't throw: before the first post it is 0 -
        // 1 = -1, after the last of 3 it is 3.
        item = ShowOffList.ElementAtOrDefault(at + step);
        return item != null;
    }

    /// <summary>
    /// Null when there is no list, but an empty set when the list has no posts. Assets that several
    /// posts share appear once.
    /// </summary>
    public HashSet<string> GetAssetIds() => ShowOffList == null ? null : [.. ShowOffList.SelectMany(post => post.GetAssetIds())];

    /// <summary>
    /// Takes the fields as they are at the first call and hands out the same object afterwards, so
    /// call it once the answer has been filled in.
    /// </summary>
    public PersonalHomePageNaMsg GetNaMsg() => _naMsg ??= new()
    {
        user_status = user_status, is_block = has_block, is_private = is_private, follow_status = is_follow, IsFriend = IsFriend,
    };

    public void UpdateEchoNumber(string showoffId, int echoNum, int unreadNum)
    {
        // A null list or an unknown id means that nothing is updated.
        foreach (var post in ShowOffList?.Where(post => post.ShowOffID == showoffId) ?? [])
        {
            post.EchoNum++;
            post.EchoUnreadNum = unreadNum;
        }
    }

    public string GetProfile() => profile;
    public string GetNickName() => nick_name;
    public int GetFollow() => is_follow;
    public OnlineStatus GetOnlineStatus() => OnlineStatus;
    public bool GetVipType() => is_vip;
    public int GetIsBff() => is_bff;
}

/// <summary>One recommended post with its writer.</summary>
public class RecommendDetailURLMsg
{
    [JsonProperty("show_off_id")] public string ShowOffID;
    [JsonProperty("user_id")] public string Userid;
    [JsonProperty("profile")] public string Profile;
    public string nickname;
    [JsonProperty("show_data"), JsonConverter(typeof(TextOrRecord<ShowData>))] public ShowData ShowData;
    [JsonProperty("action_data"), JsonConverter(typeof(TextOrRecord<AIMatchResult_Action>))] public AIMatchResult_Action ActionData;
    [JsonProperty("dress_data")] public string DressDataStr;
    /// <summary>
    /// Despite its name this is the post's own privacy: it becomes PrivacyStatus of the item and
    /// not is_private of the list.
    /// </summary>
    [JsonProperty("privacy_status")] public int is_private;
    [JsonProperty("create_time")] public string CreateTime;
    public string show_off_image;
    [JsonProperty("location_info")] public locationAndCountryCode LocationInfo;
    public int is_follow, is_bff;
    public bool is_vip;
    [JsonProperty("OnlineStatus")] public OnlineStatus OnlineStatus;
    [JsonProperty("props_content_id")] public string PropsContentID;

    public class RequestParam : RequestDic
    {
        public string show_off_id, show_off_userid;

        public Dictionary<string, object> GetDic() => new() { ["show_off_id"] = show_off_id, ["show_off_userid"] = show_off_userid };
    }

    /// <summary>
    /// The list holds one item even when the id is empty; ShowOffNum is then 0. The account state
    /// is set to normal, as this message carries none.
    /// </summary>
    public ShowOffListURLMsg GetShowOffListURLMsg() => new()
    {
        ShowOffList =
        [
            new()
            {
                ShowOffID = ShowOffID, Userid = Userid, ShowData = ShowData, ActionData = ActionData, CreateTime = CreateTime,
                DressDataStr = DressDataStr, PrivacyStatus = is_private, LocationInfo = LocationInfo, PropsContentID = PropsContentID,
            },
        ],
        ShowOffNum = string.IsNullOrEmpty(ShowOffID) ? 0 : 1,
        is_follow = is_follow,
        user_status = (int)AccountState.Normal,
        OnlineStatus = OnlineStatus,
        is_vip = is_vip,
        is_bff = is_bff,
        profile = Profile,
    };
}
