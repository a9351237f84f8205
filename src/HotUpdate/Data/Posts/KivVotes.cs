using System.Collections.Generic;
using Newtonsoft.Json;

// What is placed: votes.
namespace App.Data.Models;

public class KivComponentVoteModel : BaseKivInfo
{
    [JsonProperty("vote_id")] public string VoteId;
    [JsonProperty("start_user_id")] public string StartUserId;
    [JsonProperty("name")] public string Name;
    [JsonProperty("options")] public List<KivComponentVoteOptionModel> Options;
    [JsonProperty("vote_count")] public int VoteCount;
}

public class KivComponentVoteOptionModel
{
    [JsonProperty("name")] public string Name;
    [JsonProperty("is_vote")] public bool IsVote;
    [JsonProperty("option_id")] public string OptionId;
}

public class KivComponentVoteDetailModel : BaseKivInfo
{
    [JsonProperty("vote_id")] public string VoteId;
    [JsonProperty("name")] public string Name;
    [JsonProperty("options")] public List<KivComponentVoteDetailOptionModel> Options;
    public string last_id;
    public List<KivComponentVoteUserModel> vote_users;
}

public struct KivComponentVoteUserModel
{
    public UserInfo user_info;
    public string vote_option;
    public long vote_time;

    public struct UserInfo
    {
        public string userid;
        public string nickname;
        public string profile;
    }
}

public class KivComponentVoteDetailOptionModel
{
    [JsonProperty("option_id")] public string OptionId;
    [JsonProperty("name")] public string Name;
    [JsonProperty("proportion")] public int Proportion;
    [JsonProperty("vote_count")] public int VoteNumber;
}
