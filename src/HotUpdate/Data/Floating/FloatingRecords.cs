/*
 * Carries the state of a meeting, its members, its chat and the bottles as plain records.
 * FloatingStatusMsg ties the meeting to its members, and FloatingConf reads its ids, kind and
 * running state from there. FloatingChatMemberData is the one that computes something, by copying
 * from a FloatingMemberData.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// Meetings of strangers.
namespace App.Data.Models;

public class FloatingAssetItem
{
    public string asset_id;
    public string file_url;
    public string item_name;
    public string icon;
}

/// <summary>A page of chat actions.</summary>
public class FloatingActionData
{
    [JsonProperty("list")] public List<AssetData> asset_list;

    /// <summary>-1 behind the last page.</summary>
    public int last_id;
    public string cdn_domain;
}

public class FloatingStatusMsg
{
    /// <summary>
    /// A number used as a flag: FloatingConf takes 1 as floating and any other value as not.
    /// </summary>
    public int is_floating;
    public FloatingStatusData floating;
    public List<FloatingMemberData> members;
    public string boat_asset_detail_map;
}

public class FloatingStatusData
{
    public string floating_id;
    public string epoch_id;
    /// <summary>
    /// FloatingConf compares this with "group", case included, to recognise a group meeting.
    /// </summary>
    public string f_type;
    public string f_status;
    public string boat_id;
    public string start_time;
}

public class FloatingMemberData
{
    public string userid;
    public string status;
    public string type;
    public string join_time;
    public string start_time;
    public string pose;
    public string nickname;
    public string boat_id;
    public string user_profile;
    public string user_brief_describe;
    public Equipments user_dress;
    public int vip_type;
    public FloatingBoatStyle boat_style;
}

/// <summary>
/// Takes the values once, at construction, so later changes to the member don't arrive here. The
/// brief description, dress, VIP type and boat style are left out, and data must not be null.
/// </summary>
public class FloatingChatMemberData(FloatingMemberData data)
{
    public string userid = data.userid;
    public string status = data.status;
    public string type = data.type;
    public string join_time = data.join_time;
    public string start_time = data.start_time;
    public string pose = data.pose;
    public string nickname = data.nickname;
    public string boat_id = data.boat_id;
    public string user_profile = data.user_profile;
}

public class FloatingChatData
{
    public string epoch_id;
    public string floating_id;
    public string conversation_id;
}

/// <summary>
/// Structs inside structs: when nothing was set, status reads 0 and there is no null to test for.
/// </summary>
public struct FloatingLocalUserStatus
{
    public LocalUserStatus floating;
}

public struct LocalUserStatus
{
    public int status;
}

public class FloatingBottlesResult
{
    public List<FloatingBottlesListVo> records;
    public string nextId;
    public int total;
    public int size;
}

/// <summary>
/// Reading a struct from the records list gives a copy, so a changed one has to be stored back; its
/// user_avatars list is still the same object.
/// </summary>
public struct FloatingBottlesListVo
{
    public string floating_bottle_id;
    public string userid;
    public string content;
    public string images_url;
    public string create_time;
    public List<string> user_avatars;
}
