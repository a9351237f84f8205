/*
 * Gives shape to the replies and requests around rooms: cubes and their price, saved colours, and
 * the lists of friends' rooms, pinned rooms, visitors and energy. Nearly everything is plain data
 * for Json.NET, and a field without an attribute goes by its own name, so renaming one changes the
 * format. ColorRGBAMsg alone computes, turning a packed colour into channels and back. The later
 * types are nested in RoomData and are named through it from outside, as in RoomData.PinRoomInfo.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

// Cubes, colours, and the lists around rooms.
namespace App.Data.Models;

public class CubeInfoMsg
{
    [JsonProperty("room_total")] public int CubeTotal;
    [JsonProperty("can_invite")] public int CanInvite;
    [JsonProperty("need_invite_num")] public int UnlockCubeFriendCount;
    [JsonProperty("can_buy")] public int CanBuy;
}

public class DynamicConfigMsg
{
    [JsonProperty("global")] public DynamicConfigGlobal Global;
}

/// <summary>
/// Personal and couple's rooms have separate limits under separate keys, both in the form of
/// SpaceCount.
/// </summary>
public class DynamicConfigGlobal
{
    [JsonProperty("kivoro_u3d_max_space_count")] public SpaceCount SpaceCount { get; set; }
    [JsonProperty("kivoro_u3d_max_couple_space_count")] public SpaceCount CoupleSpaceCount { get; set; }
}

public class SpaceCount
{
    [JsonProperty("max_space_count")] public int Max { get; set; }
}

/// <summary>Channels from 0 to 255.</summary>
public class ColorRGBAMsg
{
    public int r, g, b, a;

    /// <summary>
    /// Json.NET takes this one when reading; the channels start at 0, alpha included, and are
    /// filled in afterwards.
    /// </summary>
    public ColorRGBAMsg() { }

    /// <summary>
    /// ColorParam unpacks the number. It has to use the byte order of GetColor, or a colour changes
    /// on its way there and back.
    /// </summary>
    public ColorRGBAMsg(uint packed)
    {
        var color = new ColorParam(packed);
        (r, g, b, a) = (color.r, color.g, color.b, color.a);
    }

    /// <summary>
    /// Red is the lowest byte and alpha the highest: 1, 2, 3, 4 give 0x04030201. The masks keep a
    /// channel from spilling into the next, so 256 counts as 0 and -1 as 255. An alpha of 128 or
    /// more makes the int negative, and the cast keeps its bits.
    /// </summary>
    public uint GetColor() => (uint)((r & 255) | (g & 255) << 8 | (b & 255) << 16 | (a & 255) << 24);
}

public class CollectColor
{
    [JsonProperty("color")] public ColorRGBAMsg Color;
    [JsonProperty("id")] public long Id;
}

public class CollectColorsMsg
{
    [JsonProperty("list")] public List<CollectColor> CollectColors;
}

public class ColorAdd
{
    public ColorRGBAMsg color;
    public string space_id;
}

/// <summary>
/// Names a colour by id, of the same type as CollectColor.Id, where ColorAdd carries the channels
/// themselves.
/// </summary>
public class ColorIdMsg
{
    public long id;
    public string space_id;
}

/// <summary>
/// Wraps the item because the reply has it under "detail".
/// </summary>
public class SkuRoomNetInfo
{
    public SkuRoomInfoMsg detail;
}

/// <summary>One more cube, as a thing on sale.</summary>
public class SkuRoomInfoMsg
{
    public string sku_id, goods_id;
    public double price;
    public MissionInfoMsg mission;
    public string snapshot_id;
}

public class MissionInfoMsg
{
    [JsonProperty("activity_mutual_relation_count")] public int activityMutualRelationCount;
    [JsonProperty("require_relation_count")] public int relationCount;
}

public class FlowerItem
{
    public int flower_types;
    public List<string> flower_icons;
}

public class FriendRoomListInfo
{
    [JsonProperty("last_id")] public long LastId;
    [JsonProperty("last_ts")] public long LastTs;
    [JsonProperty("last_userid")] public string LastUserId;
    [JsonProperty("space_list")] public List<FriendRoomInfo> RoomInfos;
}

/// <summary>
/// A friend's room in the list, with people as room_user_info; pinned rooms use the smaller
/// UserInfoList instead, so the two can't be exchanged.
/// </summary>
public class FriendRoomInfo
{
    /// <summary>A row without a room.</summary>
    public bool IsEmpty;
    public string space_id;
    public List<room_user_info> user_info_list;
    public string space_img;
    public int has_mature_flower, has_energy;
    public FlowerItem flowers;

    /// <summary>
    /// True for exactly 1. JsonIgnore keeps it out of the JSON, where has_energy already says it.
    /// </summary>
    [JsonIgnore] public bool IsHasEnergy => has_energy == 1;
}

public partial class RoomData
{
    public class RoomPinListInfo
    {
        [JsonProperty("last_id")] public long LastId;
        [JsonProperty("space_list")] public List<PinRoomInfo> PinRoomInfos;
    }

    /// <summary>
    /// The flags, has_energy and is_bff among them, are numbers as they were sent; IsHasEnergy
    /// turns the first into a bool.
    /// </summary>
    public class PinRoomInfo
    {
        [JsonProperty("space_id")] public string SpaceId;
        [JsonProperty("image_url")] public string ImageUrl;
        [JsonProperty("user_info_list")] public List<UserInfoList> UserInfoList;

        /// <summary>Where the row leads, with the kind of each.</summary>
        [JsonProperty("show_space_type")] public Dictionary<string, int> ShowSpaceType;
        public int has_energy;
        public FlowerItem flowers;
        public int vip_type, is_bff;

        [JsonIgnore] public bool IsHasEnergy => has_energy == 1;
    }

    /// <summary>
    /// One person despite the name; the list is made of several of these.
    /// </summary>
    public class UserInfoList
    {
        [JsonProperty("userid")] public string Userid;
        [JsonProperty("nickname")] public string NickName;
        [JsonProperty("notename")] public string NoteName;
        [JsonProperty("follow_status")] public int FollowStatus;
        [JsonProperty("followed_status")] public int FollowedStatus;
        [JsonProperty("is_blocked")] public int IsBlocked;
        [JsonProperty("is_private")] public int IsPrivate;
    }

    /// <summary>
    /// Its field VisitorListInfo is the list, while the type of that name is a single visit.
    /// </summary>
    public class VisitorRecordInfo
    {
        [JsonProperty("last_id")] public long LastId;
        [JsonProperty("visitor_list")] public List<VisitorListInfo> VisitorListInfo;
    }

    public class VisitorListInfo
    {
        [JsonProperty("space_id")] public string SpaceId;
        [JsonProperty("user_info")] public room_user_info UserInfo;
        public int get_energy;
        public List<GetPollen> get_pollen;
        public long visit_time;
    }

    public class GetPollen
    {
        public string pollen_name;
        public int num;
    }

    /// <summary>
    /// LastId is text here and a number in the other lists, so code that passes it on can't be
    /// shared as it stands.
    /// </summary>
    public class RoomEnergyDetailInfo
    {
        [JsonProperty("vip_limit")] public int VipLimit;
        [JsonProperty("xp_num")] public long XpNum;
        [JsonProperty("limit_time")] public int LimitTime;
        [JsonProperty("receive_time")] public int ReceiveTime;
        [JsonProperty("last_id")] public string LastId;
        [JsonProperty("record_list")] public List<EnergyRecordInfo> RecordList;
    }

    public class EnergyRecordInfo
    {
        [JsonProperty("type")] public int Type;
        [JsonProperty("num")] public int Num;
        [JsonProperty("desc_key")] public string DescKey;
        [JsonProperty("intro_key")] public string IntroKey;
        [JsonProperty("profile")] public string Profile;
        [JsonProperty("nickname")] public string NickName;
        [JsonProperty("create_time")] public long CreateTime;
        [JsonProperty("userid")] public string UserId;
        [JsonProperty("space_id")] public string SpaceId;
    }

    /// <summary>
    /// Brings the same two values that RoomData keeps as SpaceBuffInfo and get_space_timestamp;
    /// nothing here copies them over.
    /// </summary>
    public class GetBuffInfo
    {
        [JsonProperty("space_buff_info")] public SpaceBuffInfo SpaceBuffInfo;
        [JsonProperty("get_space_timestamp")] public long GetSpaceTimestamp;
    }

    public class RoomShareInfo
    {
        [JsonProperty("share_url")] public string ShareUrl;
    }
}
