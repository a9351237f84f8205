/*
 * Keeps the ids, limits, colours and asset names that rooms share, and builds the default objects
 * of an empty room. Each default object gets a fixed object id made of DefaultObjectIdTag and its
 * category, an asset id from one of the name pairs, and the current user as owner. Walls, floor
 * and background also get a colour from DefaultColorCache. The user's id is read at each call, so
 * keys and objects made before a change of user still carry the earlier one.
 */
using System.Collections.Generic;
using Engine;

namespace App.Data.Models;

/// <summary>What all rooms have in common, and what stands in an empty one.</summary>
public static class RoomConst
{
    public const float RoomLoadDataProgressValue = 0.5f;

    /// <summary>Begins the ids of things that are placed and not yet paid.</summary>
    public const string TagString = "sku_";
    public const int cInteractionOnlyGround = 1;
    public const int MaxGuestFriendNum = 19;
    public const string cRoomAnim = "QV_gr_ty_avatar_ani";
    public const string cRoomClothBox = "QV_gr_box01_mod";
    public const string cRoomDefaultBox = "QV_gr_defaultbox02_mod";
    public const int RoomFunctionVersion = 0;
    public const int CodeVersion = 2;
    public const int DataVersion = 2;
    public const int MinCodeVersion = 2;
    public const int MinDataVersion = 0;
    public const int RequestRetryCount = 2;

    /// <summary>Begins the ids of what every room has.</summary>
    public const string DefaultObjectIdTag = "default_";
    public const int HistoryMaxCount = 5;
    public const int CollectMaxCount = 8;
    public const string GoToMysteriousStore = "#/merchant";

    public const float FlowerFocusCameraSize = 1.4f;
    public const int FlowerSlotId = 1001;

    /// <summary>How far a pier stands below its cell.</summary>
    public const float DunziOffY = 0.6f;

    /// <summary>
    /// nameof keeps these ids constant and in step with the enum; DefaultCards builds the same
    /// strings at run time from the category, so a change of form has to be made in both places.
    /// </summary>
    public const string WallObjectId = DefaultObjectIdTag + nameof(ItemCategory.WallColor);
    public const string WallLeftObjectId = DefaultObjectIdTag + nameof(ItemCategory.LeftWallColor);
    public const string WallRightObjectId = DefaultObjectIdTag + nameof(ItemCategory.RightWallColor);
    public const string FloorObjectId = DefaultObjectIdTag + nameof(ItemCategory.FloorColor);
    public const string NewFloorObjectId = DefaultObjectIdTag + nameof(ItemCategory.NewFloorColor);
    public const string BackGroundObjectId = DefaultObjectIdTag + nameof(ItemCategory.OutEnvColor);
    public const string WeatherObjectId = DefaultObjectIdTag + nameof(ItemCategory.Weather);
    const string LightObjectId = DefaultObjectIdTag + nameof(ItemCategory.Light);

    public const float HeightOffset = 20;
    public const int MaxSpaceZ = 4;
    public const int MaxSpaceX = 4;
    public const string WeatherStickLightKeyEnd = "_weather_stick_light";

    /// <summary>
    /// Channels run from 0 to 1, so 11 of 255 is about 0.043, nearly black.
    /// </summary>
    public static readonly Color LightThemeColor = new(11 / 255f, 11 / 255f, 11 / 255f, 0.6f);
    public static readonly Color DarkThemeColor = new(1, 1, 1, 0.2f);

    /// <summary>
    /// Must stay above DefaultColorCache: static fields are initialised in the order of the text,
    /// and the cache would otherwise take its value before it is set.
    /// </summary>
    static readonly ColorParam surface = new("#E5E5E5".HtmlStringToColor());

    /// <summary>By category.</summary>
    public static readonly Dictionary<int, ColorParam> DefaultColorCache = new()
    {
        [(int)ItemCategory.FloorColor] = surface,
        [(int)ItemCategory.WallColor] = surface,
        [(int)ItemCategory.LeftWallColor] = surface,
        [(int)ItemCategory.RightWallColor] = surface,
        [(int)ItemCategory.NewFloorColor] = surface,
        [(int)ItemCategory.SpaceAdd] = surface,
        [(int)ItemCategory.CubeColor] = surface,
        [(int)ItemCategory.OutEnvColor] = new("#D7D7D7".HtmlStringToColor()),
    };

    // Each user's own keys.
    public static string room45BubbleTipKey => "room45BubbleTip_" + DataManager.GetMyUid();
    public static string UseNoReuseItemKey => "UseNoReuseItemKey_" + DataManager.GetMyUid();

    public static string FloatingIconPathKey
    {
        get
        {
            string me = DataManager.GetMyUid();
            // An empty uid falls back to the locally kept user. Without that one too, the key is
            // the bare prefix, because joining null adds nothing.
            return "FloatingIconPathKey_New_" + (me != "" ? me : DataManager.GetLocalUserInfo()?.userid);
        }
    }

    const string Descriptions = "aa://Assets/Share/ExportBundle/ab_setting/ResDesc/";

    /// <summary>
    /// In these pairs the first part is the asset id that the default objects use, and the second
    /// names the resource: either a bare name or a full address under Descriptions. The two parts
    /// may differ, as in wall_left_mod and wall_01_l_mod.
    /// </summary>
    public static (string, string) wall_01_mod() => ("wall_01_mod", "wall_01_mod");
    public static (string, string) wall_left_mod() => ("wall_left_mod", "wall_01_l_mod");
    public static (string, string) wall_right_mod() => ("wall_right_mod", "wall_01_r_mod");
    public static (string, string) floor_mod() => ("floor_mod", Descriptions + "floor_new_mod.asset");
    public static (string, string) new_floor_mod() => ("new_floor_mod", "floor_new_mod");
    /// <summary>
    /// The id is looked up at each call, unlike the fixed ids of walls and floor.
    /// </summary>
    public static (string, string) weather_01_mod() => (BasicResources.GetDefaultAssetId("pr_weather"), Descriptions + "vfx_ps_sun_001.asset");
    public static (string, string) room_default_light() => (BasicResources.GetDefaultAssetId("pr_light"), Descriptions + "room_default_light.asset");
    public static (string, string) background_mod() => ("background_mod", "background_mod");

    /// <summary>
    /// Throws for a category that the cache lacks, so a new getter below needs an entry there
    /// first.
    /// </summary>
    static Color Default(ItemCategory category) => DefaultColorCache[(int)category].ToUnityColor();

    public static Color GetWallLeftDefaultColor() => Default(ItemCategory.LeftWallColor);
    public static Color GetWallRightDefaultColor() => Default(ItemCategory.RightWallColor);
    public static Color GeFloorNewColor() => Default(ItemCategory.NewFloorColor);
    public static Color GetBackGroundColor() => Default(ItemCategory.OutEnvColor);
    public static Color GetCubeColor() => Default(ItemCategory.CubeColor);

    /// <summary>
    /// Makes a new object each time, so callers may change it. The object id is the same for all
    /// users; only owner_userid tells whose it is.
    /// </summary>
    static T Mine<T>(string objectId, string assetId) where T : RoomObjInfo, new() =>
        new() { object_id = objectId, asset_id = assetId, owner_userid = DataManager.GetMyUid() };

    public static WallInfo GetDefaultWallLeftInfo()
    {
        var wall = Mine<WallInfo>(WallLeftObjectId, wall_left_mod().Item1);
        // Wraps the colour in a new ColorParam instead of handing out the cached one; the other
        // coloured defaults do the same.
        wall.colorParam = new(GetWallLeftDefaultColor());
        return wall;
    }

    public static WallInfo GetDefaultWallRightFurnitureInfo()
    {
        var wall = Mine<WallInfo>(WallRightObjectId, wall_right_mod().Item1);
        wall.colorParam = new(GetWallRightDefaultColor());
        return wall;
    }

    public static FloorInfo GetDefaultNewFloorFurnitureInfo()
    {
        var floor = Mine<FloorInfo>(NewFloorObjectId, new_floor_mod().Item1);
        floor.colorParam = new(GeFloorNewColor());
        return floor;
    }

    public static BackGroundInfo GetBackGroundInfo()
    {
        var background = Mine<BackGroundInfo>(BackGroundObjectId, background_mod().Item1);
        background.colorParam = new(GetBackGroundColor());
        return background;
    }

    public static RoomClimateInfo GetDefaultWeather() => Mine<RoomClimateInfo>(WeatherObjectId, weather_01_mod().Item1);

    public static RoomLight GetDefaultLight() => Mine<RoomLight>(LightObjectId, room_default_light().Item1);

    public static string GetLightDescByAssetId(string name)
    {
        // Takes the name of a default or an asset id: what has no default asset is used as the id
        // itself.
        string id = BasicResources.GetDefaultAssetId(name) ?? name;
        // The search heeds case, and Morning is tried first, so an id with both words gives
        // "Morning".
        return id.Contains("Morning") ? "Morning" : id.Contains("Night") ? "Night" : "default";
    }

    /// <summary>The room that a standing avatar takes.</summary>
    public static FurnitureConf GetRoomAvatarConf() => new() { canRotation = true, faceDirection = 2, xSize = 4, ySize = 11, zSize = 4 };
}
