/*
 * Carries one post as the server sends it, with who wrote it, where it is and how it is shown.
 * Outfit, action and show data arrive as strings inside the JSON and are kept as they came.
 * DressData unpacks the outfit from its string at the first read and then hands out the same
 * object.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

/// <summary>A post that stands on the square. What it carries as packed texts is read when it is first asked for.</summary>
public partial class SquareShowOffInfo
{
    /// <summary>
    /// These have no attribute, so Json.NET by default matches them by their own names.
    /// </summary>
    public bool hasLocation, hasActivityLocation;
    public string CustomizeLocation;
    [JsonProperty("userid")] public string UserId;
    [JsonProperty("nick_name")] public string NickName;
    [JsonProperty("show_off_id")] public string ShowOffId;
    /// <summary>
    /// The source of DressData. A new text set after a successful read of DressData has no effect
    /// there, because the earlier result is kept.
    /// </summary>
    [JsonProperty("dress_data")] public string _DressDataStr;
    [JsonProperty("action_data")] public string _ActionDataStr;
    [JsonProperty("show_data")] public string _ShowDataStr;
    [JsonProperty("create_time")] public string CreateTime;
    [JsonProperty("lat")] public double Lat;
    [JsonProperty("lon")] public double Lon;
    [JsonProperty("index")] public int Index;
    [JsonProperty("echo_num")] public int EchoNum;
    [JsonProperty("profile")] public string Profile;
    [JsonProperty("privacy_status")] public int PrivacyStatus;
    [JsonProperty("five_flag")] public bool FiveFlag;
    [JsonProperty("follow_status")] public int FollowStatus;
    [JsonProperty("is_bff")] public int IsBff;
    [JsonProperty("is_vip")] public bool IsVip;
    [JsonProperty("online_status")] public OnlineStatus OnlineStatus;
    [JsonProperty("privacy_area_status")] public int PrivacyAreaStatus;
    [JsonProperty("tag_names")] public List<string> TagNames;
    [JsonProperty("user_type")] public int UserType;
    [JsonProperty("effect_stack")] public EffectStack[] EffectStacks;

    /// <summary>
    /// Holds the outfit once it was read. A null result isn't remembered as a failure, so a text
    /// that can't be read is tried again at each access to DressData.
    /// </summary>
    Equipments dressData;

    /// <summary>Null when it can't be read.</summary>
    [JsonIgnore] public Equipments DressData => dressData ??= PackedOutfit.Read(_DressDataStr);
}

public class EffectStack
{
    [JsonProperty("name")] public string Name;
    [JsonProperty("state")] public int State;
}
