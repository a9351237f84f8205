/*
 * Holds the messages about answers to posts, and what the square of answers is entered with. Some
 * values come as JSON text inside the JSON; EchoListMsg reads them when first asked for and keeps
 * the result. Where a field has no JsonProperty its own name is the key, so renaming it changes
 * what is read.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json;

public class EchoSquareMsg
{
    public List<EchoListMsg> echo_list;
    public int echo_total;
    public List<string> latest_profile_list;
    public string next_id;
}

/// <summary>One answer to a post.</summary>
public class EchoListMsg
{
    public string user_id, nick_name, profile, show_off_id, echo_id, echo_show_off_id;
    public int echo_type, echo_num;
    public string create_time, action_data, show_data, dress_data, location_info;

    /// <summary>
    /// Private, so Json.NET leaves them out by default. They are not reset when the texts change,
    /// so set the texts before the first read.
    /// </summary>
    EchoLocalMsg place;
    Equipments outfit;
    ShowData shown;
    AIMatchResult_Action action;

    [JsonIgnore] public EchoLocalMsg LocalInfo => place ??= Json.Read<EchoLocalMsg>(location_info);
    /// <summary>
    /// This text is compressed, unlike the other three, and must be unpacked before it is read.
    /// </summary>
    [JsonIgnore] public Equipments DressData => outfit ??= Json.Read<Equipments>(CompressUtility.GZipDeCompress(dress_data));
    [JsonIgnore] public ShowData ShowData => shown ??= Json.Read<ShowData>(show_data);
    [JsonIgnore] public AIMatchResult_Action ActionData => action ??= Json.Read<AIMatchResult_Action>(action_data);
}

/// <summary>Where an answer was given.</summary>
public class EchoLocalMsg
{
    public string lon, lat, geo_country, geo_administrative_area, geo_locality, geo_sub_administrative_area, geo_sub_locality, geo_thoroughfare;
    public string country_code;
}

public class EchoBornFinishMsg
{
    public int echo_num;
    public string echo_id, show_data;
}

/// <summary>
/// Has the same four keys as EchoSquareMsg and two more, but its entries are read as whole posts.
/// </summary>
public class NewEchoSquareMsg
{
    [JsonProperty("echo_list")] public List<EchoSquareShowOffInfo> EchoList;
    [JsonProperty("echo_total")] public int EchoTotal;
    [JsonProperty("latest_profile_list")] public List<string> LatestProfileList;
    [JsonProperty("next_id")] public string NextId;
    [JsonProperty("last_read_time")] public string LastReadTime;
    [JsonProperty("plimmo_info")] public SquarePlimmoInfo SquarePlimmoInfo;
}

public class EnterEchoSquareParameters
{
    /// <summary>
    /// The key differs from the field's name here, and it is the key that counts in the JSON.
    /// </summary>
    [JsonProperty("unread_echo_num")] public int NewEchoNum;
    [JsonProperty("show_off_id")] public string ShowOffId;
    [JsonProperty("user_id")] public string UserId;
    [JsonProperty("showoff_info")] public EchoSquareShowOffInfo EchoSquareShowOffInfo;
    [JsonProperty("echo_id")] public string EchoId;

    /// <summary>0 from inside a square, 1 as a page of the phone app.</summary>
    public int EntryMode;
}
