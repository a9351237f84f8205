/*
 * Plain classes for messages about presence, friend changes, account status, profiles and resource
 * packages. Attributes give the JSON names where the fields are named differently; elsewhere the
 * field's own name has to match the JSON.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace App.Data.Models;

public class OnlineStatus
{
    [JsonProperty("status")] public int Status;
    [JsonProperty("timestamp")] public long Timestamp;
}

/// <summary>A change of the friend list.</summary>
public class ModifyFriends
{
    public List<string> userIds;
    public int type;
    public List<ModifyFriendUserMsg> infos;
}

/// <summary>
/// Carries much the same as GetFriendInfo under other field names, with the attributes keeping the
/// JSON names alike.
/// </summary>
public class ModifyFriendUserMsg
{
    [JsonProperty("friends_userid")] public string uid;
    [JsonProperty("notename")] public string noteName;
    [JsonProperty("nickname")] public string nickName;
    [JsonProperty("is_bff")] public bool isBff;
    [JsonProperty("friends_status")] public int status;
    public string profile;
    [JsonProperty("block_status")] public int blockStatus;
    [JsonProperty("follow_status")] public int followStatus;
    [JsonProperty("followed_status")] public int followedStatus;
}

public class UserStatusChangeMsg
{
    /// <summary>
    /// Text here, whereas LocalUserInfoMsg and LocalUserAccountStatus have user_status as an int.
    /// </summary>
    [JsonProperty("user_status")] public string userStatus;
}

public class UserprofileResult
{
    public List<Userprofile> result;
}

public class Userprofile
{
    public string user_id;
    public Equipments user_profile;
    /// <summary>
    /// Text, not a bool, so it has to be compared and can't be tested directly.
    /// </summary>
    public string is_deleted;
    public long update_at;
    public user_info user_info;
}

/// <summary>A resource package that another one needs.</summary>
public class DepenceInfo
{
    public int version;
    public string ab;
    public List<string> deps;
    public string common;
    public int commonVersion;
}
