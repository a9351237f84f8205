using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// What stands, hangs and grows in a room, as the servers write it.
namespace App.Data.Models;

/// <summary>Degrees about the vertical axis.</summary>
public enum ObjRotation { Zero = 0, Turn1 = 90, Turn2 = 180, Turn3 = 270 }

/// <summary>The surface it stands on or hangs from.</summary>
[Flags]
public enum FaceDirection { None = 0, FaceX = 1, FaceY = 2, FaceZ = 4, Back = 8, FaceXB = FaceX | Back, FaceZB = FaceZ | Back }

/// <summary>A furniture's configuration names its kind by these.</summary>
public enum FURNITURETYPE
{
    NONE = 0, wall = 1, floor = 2, background = 3, climate = 4, windows = 5,
    wallleft = 11, wallright = 12, cube = 13, dispayboard = 14, lullen = 15, fireworks = 16, ornament = 17, carpet = 18, lightwindows = 19,
    clothing = 21, kongminglantern = 22, polaroid = 23, plimmo = 24, photowall = 25, note = 26, messageboard = 27, weatherstick = 28, flowerFertilizer = 29,
}

public enum FurnitureSource
{
    FurnitureSourceNormal = 0,

    /// <summary>A prop that an avatar brought.</summary>
    FurnitureSourceFromBag = 1,
}

public class InteractByParam
{
    public int interact_furniture_pos_index, interact_furniture_anim_index;
}

public class HoldWithParam
{
    public int hold_furniture_anim_index;
}

public class PersistentAnimationParam
{
    public int anim_index;
}

public class PoseAnimationParam
{
    public int anim_index;
}

/// <summary>
/// The two maps cross over. On an avatar <see cref="interacted_by"/> is what it sits on and <see cref="hold_with"/> what it holds;
/// on a furniture <see cref="hold_with"/> is who sits there and <see cref="interacted_by"/> who holds it.
/// </summary>
public class FurnitureInfo : RoomObjInfo
{
    /// <summary>The cell of its lowest corner.</summary>
    [JsonProperty("position")] public Cells Position;
    [JsonProperty("rotation")] public ObjRotation Rotation;
    [JsonProperty("direction")] public FaceDirection Direction;
    public Dictionary<string, InteractByParam> interacted_by;
    public Dictionary<string, HoldWithParam> hold_with;
    public Dictionary<string, HoldWithParam> hold_plimmo_with;

    /// <summary>Owner, version and extra text stay.</summary>
    public void Copy(FurnitureInfo other)
    {
        (object_id, asset_id) = (other.object_id, other.asset_id);
        (Position, Rotation, Direction) = (other.Position, other.Rotation, other.Direction);
        interacted_by = CloneUtility.DeepCopyWithJsonConvert(other.interacted_by);
        hold_with = CloneUtility.DeepCopyWithJsonConvert(other.hold_with);
        hold_plimmo_with = CloneUtility.DeepCopyWithJsonConvert(other.hold_plimmo_with);
    }
}

public class OrnamentInfo : FurnitureInfo
{
    [JsonProperty("space_index")] public int SpaceIndex;
    [JsonProperty("wall_index")] public int wallIndex;
}

public class CubeFurnitureInfo : FurnitureInfo
{
    [JsonProperty("color")] public ColorParam colorParam;
}

/// <summary>Outside the walls, on a pier. Both maps hold one key and no value.</summary>
public class FurnitureInfoOutRoom : CubeFurnitureInfo
{
    /// <summary>On a pier: what stands on it.</summary>
    [JsonProperty("show_with")] public Dictionary<string, JToken> ShowWith;

    /// <summary>On what stands there: the pier.</summary>
    [JsonProperty("show_by")] public Dictionary<string, JToken> ShowBy;
}

public class WindowFurnitureInfo : FurnitureInfo
{
    [JsonProperty("is_light_window")] public bool IsLightWindow;
}

public class WeatherStickInfo : RoomObjInfo
{
    /// <summary>On the server's clock, in milliseconds.</summary>
    public long expire_time;

    /// <summary>Of the text that names it.</summary>
    public string asset_name_key;
}

public class FlowersInfo : RoomObjInfo
{
    /// <summary>Below 0 it isn't planted.</summary>
    [JsonProperty("block_index")] public int spaceIndex;
    [JsonProperty("pos_index")] public int posIndex;
}

public class BackgroundMusic : RoomObjInfo;

/// <summary>An avatar on the room's stage.</summary>
public class UserAvatarInfo : FurnitureInfo
{
    public string userid;

    /// <summary>0 sits, 1 squats, 2 stands.</summary>
    [JsonProperty("avatar_anim_index")] public int AvatarAnimIndex;
    [JsonProperty("persistent_anim")] public Dictionary<string, PersistentAnimationParam> PersistentAnimation;
    [JsonProperty("pose_anim")] public Dictionary<string, PoseAnimationParam> PoseAnimation;
    [JsonProperty("visitor_id")] public string VisitorId;

    /// <summary>The props it brought.</summary>
    [JsonProperty("own_furniture_id")] public List<string> OwnFurnitureID;
    [JsonProperty("enter_at")] public long EnterRoomTime;
    [JsonProperty("on_stage_at")] public long EnterStageTime;
    [JsonProperty("is_stare")] public int IsStare;
    [JsonProperty("is_bot")] public bool IsBot;
    [JsonProperty("is_roommate")] public int IsRoommate;

    public void AddOwned(string furnitureId, string spaceId)
    {
        if (RoomMgr.Instance.ECSRoomWorld?.GetCFurniture(furnitureId, spaceId) is not { } furniture)
            return;
        furniture.FurnitureSource = FurnitureSource.FurnitureSourceFromBag;
        (OwnFurnitureID ??= []).Add(furnitureId);
    }

    public void RemoveOwned(string furnitureId, string spaceId)
    {
        if (RoomMgr.Instance.ECSRoomWorld?.GetCFurniture(furnitureId, spaceId) is { } furniture)
            furniture.FurnitureSource = FurnitureSource.FurnitureSourceNormal;
        OwnFurnitureID?.Remove(furnitureId);
        interacted_by?.Remove(furnitureId);
        hold_with?.Remove(furnitureId);
    }

    /// <summary>Its props come with its record.</summary>
    public void UpdateProps() { }

    /// <summary>The other's props join those it has.</summary>
    public void Copy(UserAvatarInfo other)
    {
        (Position, Rotation, Direction, AvatarAnimIndex) = (other.Position, other.Rotation, other.Direction, other.AvatarAnimIndex);
        interacted_by = CloneUtility.DeepCopyWithJsonConvert(other.interacted_by);
        hold_with = CloneUtility.DeepCopyWithJsonConvert(other.hold_with);
        (OwnFurnitureID ??= []).AddRange(other.OwnFurnitureID ?? []);
    }

    /// <summary>Where and how it stands, and what it has; its animations are shared.</summary>
    public UserAvatarInfo Clone() => new()
    {
        Position = Position, Rotation = Rotation, Direction = Direction,
        userid = userid, VisitorId = VisitorId, owner_userid = owner_userid,
        AvatarAnimIndex = AvatarAnimIndex, PersistentAnimation = PersistentAnimation, PoseAnimation = PoseAnimation,
        EnterRoomTime = EnterRoomTime, EnterStageTime = EnterStageTime, IsStare = IsStare,
        interacted_by = CloneUtility.DeepCopyWithJsonConvert(interacted_by),
        hold_with = CloneUtility.DeepCopyWithJsonConvert(hold_with),
        OwnFurnitureID = OwnFurnitureID == null ? null : [.. OwnFurnitureID],
    };

    /// <summary>What it sits on, or "".</summary>
    public string GetUserAvatarInfoInterByFurnitureId() => interacted_by?.Keys.FirstOrDefault() ?? "";
}

/// <summary>One cube of a room: 16 cells wide.</summary>
public class RoomSpaceInfo
{
    [JsonProperty("index")] public int Index;
    [JsonProperty("position")] public Cells Position;
    [JsonProperty("wall_left")] public WallInfo WallLeft;
    [JsonProperty("wall_right")] public WallInfo WallRight;
    [JsonProperty("floor")] public FloorInfo Floor;

    // One wallpaper can cover several walls: the object that is owned, while each wall has an id of its own.
    [JsonProperty("real_wall_left_object_id")] public string RealWallLeftObjectId;
    [JsonProperty("real_wall_right_object_id")] public string RealWallRightObjectId;
    [JsonProperty("real_floor_object_id")] public string RealFloorObjectId;
}

/// <summary>In the room, and not on its stage.</summary>
public class OffStageInfo
{
    public string userid;
    [JsonProperty("is_stare")] public int IsStare;
    [JsonProperty("enter_at")] public int EnterTime;
    [JsonProperty("should_out_at")] public int ExitTime;
    [JsonProperty("is_roommate")] public int IsRoommate;
}

public class PlimmoSeedInfo
{
    public int seed, count, nType;
}

/// <summary>A creature in the room.</summary>
public class PlimmoInfo
{
    [JsonProperty("position")] public Cells Position;
    [JsonProperty("rotation")] public ObjRotation Rotation;
    [JsonProperty("direction")] public FaceDirection Direction;
    public string object_id, asset_id, furniture_id;

    /// <summary>It is given a place anew at each visit.</summary>
    public bool isRandomPos;
    public PlimmoSeedInfo extra;
    [JsonProperty("owner")] public string OwnerId;

    /// <summary>What kind of place was drawn for it, until all are placed anew.</summary>
    [JsonIgnore] public RoomUtil.PlimmoPlacementType drawn;
}
