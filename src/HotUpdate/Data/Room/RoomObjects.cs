/*
 * Describes a room's walls, floor, background, climate and light on the common base RoomObjInfo,
 * with ColorParam for those that have a colour.
 */
using Engine;
using Newtonsoft.Json;

// What a room holds, as the servers write it.
namespace App.Data.Models;

/// <summary>
/// Fields without a JsonProperty use their own name as the JSON key, so renaming one changes the
/// format.
/// </summary>
public class RoomObjInfo
{
    public string object_id;
    public string asset_id;
    [JsonProperty("owner")] public string owner_userid;
    public string app_version;
    public string extra;
}

public class WallInfo : RoomObjInfo
{
    [JsonProperty("color")] public ColorParam colorParam;
}

public class FloorInfo : RoomObjInfo
{
    [JsonProperty("color")] public ColorParam colorParam;
}

public class BackGroundInfo : RoomObjInfo
{
    [JsonProperty("color")] public ColorParam colorParam;
}

public class RoomClimateInfo : RoomObjInfo;

public class RoomLight : RoomObjInfo;

/// <summary>Channels from 0 to 255.</summary>
public struct ColorParam(uint packed)
{
    /// <summary>
    /// Red lies in the lowest byte: 0xFF0080FF gives r 255, g 128, b 0, a 255.
    /// </summary>
    public int r = (int)(packed & 255), g = (int)(packed >> 8 & 255), b = (int)(packed >> 16 & 255), a = (int)(packed >> 24);

    public ColorParam(Color color) : this(color.Pack()) { }

    public readonly Color ToUnityColor() => new(r / 255f, g / 255f, b / 255f, a / 255f);
}
