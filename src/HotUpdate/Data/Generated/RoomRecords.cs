/*
 * Mirrors a room's JSON as plain data, with RoomInfo as the root and the furniture, blocks,
 * avatars and users below it. The properties carry no JsonProperty attributes, so their names are
 * the JSON keys, and renaming one cuts it off from its data. A missing key leaves null, 0 or false
 * behind, and nothing here checks for that, so readers must. Parts without a class of their own
 * stay as JToken.
 */
using Newtonsoft.Json.Linq;

namespace AutoGenerate;

public class RoomInfo
{
    public Space_info space_info { get; set; }
    public User_list[] user_list { get; set; }
    public Space_meta space_meta { get; set; }
    public Extra extra { get; set; }
}

public class Space_info
{
    public int space_version { get; set; }
    public string space_owner { get; set; }
    public All_furniture_infos[] all_furniture_infos { get; set; }
    /// <summary>
    /// Elements stay raw JSON, so any shape is accepted here and a mismatch shows only when an
    /// element is read further.
    /// </summary>
    public JToken[] all_ornament_infos { get; set; }
    public JToken[] all_cube_furniture_infos { get; set; }
    public JToken[] all_window_furniture_infos { get; set; }
    public Background background { get; set; }
    public Climate climate { get; set; }
    public JToken[] background_music { get; set; }
    public Light[] light { get; set; }
    public Block_infos[] block_infos { get; set; }
    public User_avatar_infos[] user_avatar_infos { get; set; }
    public JToken[] off_stage_avatar_infos { get; set; }
    public int data_version { get; set; }
    public int min_code_version { get; set; }
    public int is_empty { get; set; }
}

public class All_furniture_infos
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
    public Position position { get; set; }
    public int rotation { get; set; }
    public int direction { get; set; }
    public string owner { get; set; }
}

/// <summary>
/// Position, Position1 and Position2 have the same three members but are unrelated types, for
/// furniture, blocks and avatars. A value of one must be copied member by member into another.
/// </summary>
public class Position
{
    public int x { get; set; }
    public int y { get; set; }
    public int z { get; set; }
}

public class Position1
{
    public int x { get; set; }
    public int y { get; set; }
    public int z { get; set; }
}

public class Position2
{
    public int x { get; set; }
    public int y { get; set; }
    public int z { get; set; }
}

/// <summary>
/// Belongs to Background; Color1, Color2 and Color3 repeat its members for the left wall, the right
/// wall and the floor, so code that treats them alike needs a conversion for each.
/// </summary>
public class Color
{
    public int r { get; set; }
    public int g { get; set; }
    public int b { get; set; }
    public int a { get; set; }
}

public class Color1
{
    public int r { get; set; }
    public int g { get; set; }
    public int b { get; set; }
    public int a { get; set; }
}

public class Color2
{
    public int r { get; set; }
    public int g { get; set; }
    public int b { get; set; }
    public int a { get; set; }
}

public class Color3
{
    public int r { get; set; }
    public int g { get; set; }
    public int b { get; set; }
    public int a { get; set; }
}

public class Background
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
    public Color color { get; set; }
}

public class Climate
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
}

public class Light
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
}

/// <summary>
/// Each surface has an object_id inside wall_left, wall_right or floor and a separate id in the
/// matching real_ member, so the two mustn't be mixed up.
/// </summary>
public class Block_infos
{
    public int index { get; set; }
    public Position1 position { get; set; }
    public Wall_left wall_left { get; set; }
    public Wall_right wall_right { get; set; }
    public Floor floor { get; set; }
    public string real_wall_left_object_id { get; set; }
    public string real_wall_right_object_id { get; set; }
    public string real_floor_object_id { get; set; }
}

public class Wall_left
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
    public Color1 color { get; set; }
}

public class Wall_right
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
    public Color2 color { get; set; }
}

public class Floor
{
    public string object_id { get; set; }
    public string asset_id { get; set; }
    public Color3 color { get; set; }
}

public class User_avatar_infos
{
    public string userid { get; set; }
    public Position2 position { get; set; }
    public int rotation { get; set; }
    public int direction { get; set; }
    public int avatar_anim_index { get; set; }
    public JToken[] own_furniture_id { get; set; }
    /// <summary>
    /// Json.NET throws on a number above 2147483647 here rather than cutting it off, as for the two
    /// members below.
    /// </summary>
    public int enter_at { get; set; }
    public int on_stage_at { get; set; }
    public int should_out_at { get; set; }
    /// <summary>
    /// A single JToken takes an object, a string or a number alike, so check its Type before
    /// reading into it.
    /// </summary>
    public JToken persistent_anim { get; set; }
    public JToken pose_anim { get; set; }
    public int is_stare { get; set; }
}

public class User_list
{
    public string userid { get; set; }
    public string nickname { get; set; }
    public string profile { get; set; }
    public string audit_nickname { get; set; }
    public int user_status { get; set; }
}

public class Space_meta
{
    public string subject { get; set; }
    public string user_space_image { get; set; }
}

/// <summary>
/// These keys are in Pascal case, unlike the others, and a flag that is missing reads as false.
/// </summary>
public class Extra
{
    public bool IsOldUser { get; set; }
    public bool NoNeedApartmentTips { get; set; }
    public bool NoNeedOperateGuide { get; set; }
    public bool NoNeedSpaceUnlockTips { get; set; }
}
