/*
 * Shapes the JSON for saving a room, for passing on live changes and for templates, with no logic
 * of its own. A UserSpaceOnTheFlyMsg groups the changes of one user, and the OptType of each item
 * tells how to read its OptData. MatchRoomInfo brings a room together with maps to the objects for
 * it; what is marked JsonIgnore there lives in memory only.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// What leaves a room, and templates of rooms.
namespace App.Data.Models;

public class RoomInfoSendMsg
{
    [JsonProperty("space_info")] public RoomInfoNew RoomInfoNew;
    [JsonProperty("space_id")] public string SpaceId;
}

public class RoomSavePlimmoMsg
{
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("all_plimmo_infos")] public List<PlimmoInfo> PlimmoInfos;
}

/// <summary>All who see a room place its creatures by the same seed.</summary>
public class PlimmoSeedMsg
{
    public long seed;
    public int expire, duration;
}

/// <summary>What one user changed, as the others hear it.</summary>
public class UserSpaceOnTheFlyMsg
{
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("opt_userid")] public string OptUserId;
    [JsonProperty("opt_list")] public List<UserSpaceOnTheFlyItemMsg> OptList;
}

public class UserSpaceOnTheFlyItemMsg
{
    /// <summary>A <see cref="RoomDataSyncType"/> as a number.</summary>
    [JsonProperty("opt_type")] public string OptType;
    /// <summary>
    /// Stays a raw token because its shape depends on OptType, which must be looked at first.
    /// OptType is text here, so FurnitureRecycle is "3" and not 3.
    /// </summary>
    [JsonProperty("opt_data")] public JToken OptData;
}

public class RommateChangedMsg
{
    public string userid;
    public int is_roommate;
}

public class MatchRoomInfoSendMsg
{
    public string thumb_path;
    public RoomInfoNew user_space;
    public Dictionary<string, string> object_info;
}

/// <summary>A template, and what the user owns of it.</summary>
public class MatchRoomInfo
{
    [JsonProperty("space_id")] public string SpaceID;
    [JsonProperty("old_to_new")] public bool OldToNew;
    [JsonProperty("thumb_path")] public string ThumbPath;
    [JsonProperty("space_info")] public RoomInfoNew SpaceInfo;
    /// <summary>
    /// Starts empty, so a reply without the key leaves an empty map, though an explicit null still
    /// replaces it. AssetInfoMap behaves the same, while RoomUserInfos starts null.
    /// </summary>
    [JsonProperty("asset_object_map")] public Dictionary<string, List<string>> AssetObjectIdMap = [];
    [JsonProperty("need_update")] public bool NeedUpdate;
    [JsonProperty("is_suit")] public bool IsSuit;
    [JsonProperty("asset_info")] public Dictionary<string, AssetInfo> AssetInfoMap = [];
    [JsonProperty("user_avatar_infos")] public List<room_user_info> RoomUserInfos;
}

public class AssetInfo
{
    [JsonProperty("type")] public string Type;
    [JsonProperty("object_list")] public List<AssetObject> AssetObjectList;
    [JsonProperty("sku_info")] public SkuInfo TypeSkuInfo;
    /// <summary>
    /// Neither read nor written as JSON, so it is null until code fills it.
    /// </summary>
    [JsonIgnore] public List<AssetObject> TempAssetObjectList;
}

public class AssetObject
{
    [JsonProperty("object_id")] public string ObjectId;
    /// <summary>
    /// Comes with the reply, unlike IsUsedInTemp, which is false after reading until code sets it.
    /// </summary>
    [JsonProperty("is_used")] public bool IsUsed;
    [JsonProperty("scene_type")] public int SceneType;

    /// <summary>By the template being filtered.</summary>
    [JsonIgnore] public bool IsUsedInTemp;
}

public class SkuInfo
{
    [JsonProperty("sku_id")] public string SkuId;
    /// <summary>
    /// Text, unlike the number in HaveNumLimit, so parse it before counting with it.
    /// </summary>
    [JsonProperty("standard_num")] public string StandardNum;
    [JsonProperty("have_num_limit")] public int HaveNumLimit;
}
