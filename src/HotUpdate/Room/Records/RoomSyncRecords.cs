/*
 * Describes the JSON in which changes to a room travel: furniture placed, moved or removed, and
 * people who enter, leave or interact. A change is a PostDynamicData, a number for its kind with
 * an object for its content, and a batch of them goes out with the room and the acting user.
 * Incoming changes have the same pair with the content as a raw JToken, so the number must be
 * looked at before the content can become one of the message classes. Fields without a
 * JsonProperty key travel under their own names, so renaming one changes the message.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Live changes between the people in a room.
namespace App.Data.Models;

/// <summary>
/// These numbers travel as opt_type, so existing ones must not be renumbered and a new kind needs
/// an explicit value. Nothing is named 0, so an opt_type left unset matches no kind, and 21 to 30
/// have no names either.
/// </summary>
public enum RoomDataSyncType
{
    PlaceStaticFurniture = 1,
    FurnitureDataChange = 2,
    FurnitureRecycle = 3,
    AvatarDataChange = 4,
    AvatarEnterRoom = 5,
    AvatarOutRoom = 6,
    RefreshRoom = 7,
    AvatarInteractFurniture = 8,
    PlaceDynamicFurniture = 9,
    OtherRoomData = 10,
    RoomDeleted = 11,
    UserEnterRoom = 12,
    UserOutRoom = 13,
    RemoveBagHeld = 14,
    RestoreHeld = 15,
    PlimmoSave = 16,
    RoommateChanged = 17,
    RoomFlowerSave = 18,
    AvatarDressUpate = 19,
    RoomChange = 20,
    InterActionResult = 31,
}

/// <summary>On the wire by name.</summary>
public enum SyncFurnitureType { normal, ornament, cube, window }

public class PostDynamicData
{
    public int opt_type;
    /// <summary>
    /// Declared as object, so Json.NET writes the fields of whatever class is put in. The opt_type
    /// has to match that class, and nothing here checks it.
    /// </summary>
    public object opt_data;
}

public class PostDynamicDataMain
{
    public string space_id;
    public List<PostDynamicData> opt_list;
    public string opt_userid;
}

/// <summary>
/// Differs from PostDynamicDataMain in the key of the room alone: poi_space_id in place of
/// space_id.
/// </summary>
public class PostDynamicDataMainPOISpace
{
    public string poi_space_id;
    public List<PostDynamicData> opt_list;
    public string opt_userid;
}

public class PostDynamicDataResponse
{
    public int opt_type;
    /// <summary>
    /// Left unparsed until opt_type is known; then it can be converted to the class for that kind.
    /// </summary>
    public JToken opt_data;
}

public class RoomDynamicInfoSendMsg
{
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("opt_res")] public List<RoomDynamicInfoSendData> OptList;
}

/// <summary>
/// Adds nothing to its base; the pair of number and token is inherited.
/// </summary>
public class RoomDynamicInfoSendData : PostDynamicDataResponse;

public class PostStopHeld
{
    public string userid, furn_type;
    public FurnitureInfo furn_data;
}

public class PostRemoveDynamicFurniture
{
    public string asset_id, object_id;
}

public class GetRemoveDynamicFurniture
{
    public string furn_type;
    public RoomObjInfo furn_data;
    public List<UserAvatarInfo> affect_avatar_infos;
}

public class PostInteractStaticFurniture
{
    /// <summary>
    /// Values for interact_type. The field starts at 0, which is neither of them, so the sender has
    /// to set it.
    /// </summary>
    public const int Interacts = 1, Holds = 2;

    public string userid;
    public int interact_type;
    /// <summary>
    /// A map that is null is left out of the JSON altogether. A hold thus sends interact_type 2
    /// with hold_with and no interacted_by key, provided interacted_by stays null.
    /// </summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public Dictionary<string, InteractByParam> interacted_by;
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public Dictionary<string, HoldWithParam> hold_with;
}

public class PostHeldStaticFurniture
{
    public string userid;
    /// <summary>
    /// Already set to 2, so the sender fills in just the user and hold_with. Unlike in
    /// PostInteractStaticFurniture, hold_with has no rule of its own to drop it when null.
    /// </summary>
    public int interact_type = PostInteractStaticFurniture.Holds;
    public Dictionary<string, HoldWithParam> hold_with;
}

public class PostAddDynamicFurniture
{
    public string userid;
    /// <summary>
    /// Has no preset value, unlike in PostHeldStaticFurniture; left alone, it goes out as 0.
    /// </summary>
    public int interact_type;
    public FurnitureInfo furniture_info;
    public PostAuditcontent audit_content;
    public int pose_index, anim_index;
}

public class PostAuditcontent
{
    public string object_id, content;
    public object content_client;
    public int object_type;
    public string space_id, userid;
    public int scene_type;
    public string type;
    public bool color_block;
}

public class PostDontNeedGridData
{
    public string other_type;
    public object other_data;
}

public class PlimmoSyncInfo
{
    public List<PlimmoInfo> all_plimmo_infos;
}

public class RemoveDynamicFurnitureAndUpdateAvatarInfo_Data
{
    public string asset_id, object_id, furniture_type;
}

/// <summary>
/// Has no members and can't be created itself; it gives the messages derived from it a common type
/// to be passed around as.
/// </summary>
public abstract class RoomSyncBaseMsgData;

// Movements that nothing carries yet.
public class PlaceFurnitureMsgData : RoomSyncBaseMsgData
{
    public string userid, asset_id, object_id;
    public Cells position, rotation;
    public int direction, interact_furniture_pos_index, interact_furniture_anim_index;
}

public class InteractFurnitureMsgData : RoomSyncBaseMsgData
{
    public string userid, asset_id, object_id;
    public int interact_furniture_pos_index, interact_furniture_anim_index;
}

public class MoveFurniturePosMsgData : RoomSyncBaseMsgData
{
    public string asset_id, object_id;
    public Cells position;
}

/// <summary>
/// Inherits asset_id, object_id and position from the move message, so code that tests for
/// MoveFurniturePosMsgData also catches removals and rotations. Test for the derived types first.
/// </summary>
public class RemoveFurnitureMsgData : MoveFurniturePosMsgData
{
    public UserAvatarInfo user_avatar_info;
}

public class RotationFurniturePosMsgData : MoveFurniturePosMsgData
{
    public Cells rotation;
    public int direction;
}

public class AvatarMovePosMsgData : RoomSyncBaseMsgData
{
    public string userid;
    public Cells position;
}

public class AvatarRotationMsgData : AvatarMovePosMsgData
{
    public Cells rotation;
}

/// <summary>What somebody's avatar does at a place.</summary>
public class POIAvatarActionMsg
{
    public string asset_id, object_id;
    public int index, object_type, pose_index;
}

/// <summary>
/// Entering can also send someone off the stage, so this carries the same record as an exit, with
/// the avatars and furniture affected by it.
/// </summary>
public class AvatarEnterRoomMsgData : RoomSyncBaseMsgData
{
    public UserAvatarInfo user_avatar_info;
    public room_user_info room_user_info;
    public AvatarExitRoomMsgDataResponse off_stage_info;
}

public class RoommateApllyHndleMsgData : AvatarEnterRoomMsgData
{
    public InterActionResultMsg space_opt_res;
}

/// <summary>
/// Has two places for an OffStageInfo: its own off_stage_avatar_info, and the one inside the
/// inherited off_stage_info. Each is filled from its own key, so one can be null while the other
/// isn't.
/// </summary>
public class UserEnterRoomMsgData : AvatarEnterRoomMsgData
{
    public int on_stage;
    public OffStageInfo off_stage_avatar_info;
}

/// <summary>
/// Shares fields with AvatarEnterRoomMsgData but doesn't derive from it, so a test for that type
/// misses this one. It adds the furniture that comes along.
/// </summary>
public class AvatarEnterEventRoomMsgData : RoomSyncBaseMsgData
{
    public UserAvatarInfo user_avatar_info;
    public room_user_info room_user_info;
    public List<FurnitureInfo> with_furn_list;
    public AvatarExitRoomMsgDataResponse off_stage_info;
}

public class AvatarEnterPOIRoomMsgData : RoomSyncBaseMsgData
{
    public int is_screenshot;
    /// <summary>
    /// One avatar despite the plural key; a JSON list here would fail to convert.
    /// </summary>
    public UserAvatarInfo user_avatar_infos;
    public room_user_info room_user_info;
    public List<FurnitureInfo> with_furn_list;
    public AvatarExitPoiRoomMsgDataResponse off_stage_info;
}

public class AvatarExitRoomMsgDataResponse : RoomSyncBaseMsgData
{
    public OffStageInfo off_stage_avatar_info;
    public List<UserAvatarInfo> affect_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    /// <summary>
    /// Plain strings, whereas affect_furn_list holds whole furniture records. Both lists, like the
    /// avatars, can be null when their keys are missing.
    /// </summary>
    public List<string> remove_furn_list;
}

public class RoomMateRemoveMsgData : AvatarExitRoomMsgDataResponse
{
    public InterActionResultMsg space_opt_res;
}

/// <summary>
/// Takes a list of OffStageInfo where AvatarExitRoomMsgDataResponse takes one, and is a separate
/// type, so code for the one doesn't accept the other.
/// </summary>
public class AvatarExitPoiRoomMsgDataResponse : RoomSyncBaseMsgData
{
    public List<OffStageInfo> off_stage_avatar_infos;
    public List<UserAvatarInfo> affect_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    public List<string> remove_furn_list;
}

public class AvatarExitRoomMsgDataPush : RoomSyncBaseMsgData
{
    /// <summary>1 when somebody else took the place.</summary>
    public int out_type;
    public string replaced_by, replaced_by_name, out_userid;
    public List<UserAvatarInfo> affect_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    public List<string> remove_furn_list;
    public OffStageInfo off_stage_avatar_info;
}

/// <summary>
/// The out_type numbers differ from those of AvatarExitRoomMsgDataPush: 1 is a long enough visit
/// here, but a place taken by somebody else there. Don't share one switch between them.
/// </summary>
public class UserExitRoomMsgDataPush : RoomSyncBaseMsgData
{
    public int on_stage;
    public string out_userid;

    /// <summary>1 visited long enough, 2 watched long enough, 3 moved out, 4 fired, 6 kicked out.</summary>
    public int out_type;
    public List<UserAvatarInfo> user_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    public List<string> remove_furn_list;
}

/// <summary>
/// Leaving can bring a whole room reply in space_info, next to what changed in the room left
/// behind. The affected lists sit one level down, in off_stage_info, and not directly here as in
/// UserOutRoomMsgData.
/// </summary>
public class UserExitRoomMsgData : RoomSyncBaseMsgData
{
    public int on_stage;
    public UserAvatarInfo user_avatar_info;
    public room_user_info room_user_info;
    public OffStageInfo off_stage_avatar_info;
    public RoomInfoReceiveMsg space_info;
    public UserExitRoomMsgOffStageInfo off_stage_info;
    public InterActionResultMsg space_opt_res;
}

public class UserExitRoomMsgOffStageInfo
{
    public OffStageInfo off_stage_avatar_info;
    public List<UserAvatarInfo> affect_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    public List<string> remove_furn_list;
}

public class UserOutRoomMsgData : RoomSyncBaseMsgData
{
    public int on_stage;
    public OffStageInfo off_stage_avatar_info;
    public List<UserAvatarInfo> affect_avatar_infos;
    public List<FurnitureInfo> affect_furn_list;
    public List<string> remove_furn_list;
}

public class RoomChangedMsgDataPush : RoomSyncBaseMsgData
{
    public int out_type;
}

public class NewApplyCountMsgResponse
{
    public int count;
}

public class RoomKickOutMessage
{
    [JsonProperty("space_id")] public string SpaceId;
    [JsonProperty("space_update_at")] public long SpaceUpdateAt;
}

public class ShareEntity
{
    public string audit_nickname;
}
