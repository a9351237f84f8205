/*
 * Holds user records as the servers send them: identity, state and what a user wears, matched to
 * JSON by member name. Asset_info leads through Self_user_info to the state, the equipment and the
 * user. Nearly all of it is plain storage, where a missing key leaves null or 0. Dress does more,
 * giving its four statuses one common form through DressValues.
 */
using System.Collections.Generic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Replies of the servers, member by member.
namespace AutoGenerate;

public class Asset_info
{
    public Self_user_info self_user_info { get; set; }
}

public class Self_user_info
{
    public State_info state_info { get; set; }
    public Equipments user_asset { get; set; }
    public User_info user_info { get; set; }

    /// <summary>
    /// Null when the reply had no user_info, so callers must be ready for that.
    /// </summary>
    public string GetUserId() => user_info?.user_id;
}

public class State_info
{
    public int kiv_index_type { get; set; }
    public Buzz_topic_info buzz_topic_info { get; set; }
    public int content_state_type { get; set; }
    public int content_status { get; set; }
    public int content_type { get; set; }
    public int from_type { get; set; }
    public int index { get; set; }
    public int is_default { get; set; }
    public int privacy_status { get; set; }
    public int show_type { get; set; }
}

public class Buzz_topic_info;

public class User_info
{
    public string avatar { get; set; }
    public int is_bff { get; set; }
    public string nickname { get; set; }
    public string true_nickname { get; set; }
    public string user_id { get; set; }
    public int vip_type { get; set; }
    public string apose { get; set; }
    public string aposepart { get; set; }
    public string aposepart_ept { get; set; }
    public string notename { get; set; }
}

public class User_asset
{
    public Color_info[] color_info { get; set; }
    public Dress dress { get; set; }
    public string[] facial { get; set; }
    public string[] sticker { get; set; }
    /// <summary>
    /// Uses the same record as color_info, so a change to Color_info affects both lists.
    /// </summary>
    public Color_info[] color_shade_info { get; set; }
    public JToken[] contents { get; set; }
}

/// <summary>The colour of one part of an outfit.</summary>
public class Color_info : DataCloneable
{
    public string asset_id { get; set; }
    public string item_id { get; set; }

    /// <summary>The part: "HairColor", "SkinColor"...</summary>
    public string tag { get; set; }

    public string select_color { get; set; }
    public string left { get; set; }
    public string mid { get; set; }
    public string right { get; set; }
    public int color_type { get; set; }
    public float slide_percent { get; set; }
    public string left_hsv { get; set; }
    public string mid_hsv { get; set; }
    public string right_hsv { get; set; }
    public string addcolor_left_hsv { get; set; }
    public string addcolor_mid_hsv { get; set; }
    public string addcolor_right_hsv { get; set; }
    public string curve_factor { get; set; }
}

public class Dress
{
    /// <summary>
    /// The common form of the four statuses. Only normal fills style and collocation; the other
    /// three leave them null.
    /// </summary>
    public class DressValue
    {
        public string style { get; set; }
        public string collocation { get; set; }
        public string[] itemList { get; set; }
    }

    /// <summary>
    /// Filled on the first read of DressValues and kept, so replacing normal or perm afterwards
    /// doesn't show there. A status that was missing still gets its entry, with a null itemList,
    /// and a present one shares its array with the source.
    /// </summary>
    Dictionary<string, DressValue> _dress;

    public Normal normal { get; set; }
    public Perm perm { get; set; }
    public Shower shower { get; set; }
    public Sleep sleep { get; set; }

    /// <summary>By status; made once.</summary>
    [JsonIgnore]
    public Dictionary<string, DressValue> DressValues => _dress ??= new()
    {
        ["normal"] = new() { style = normal?.style, collocation = normal?.collocation, itemList = normal?.item },
        ["perm"] = new() { itemList = perm?.item },
        ["shower"] = new() { itemList = shower?.item },
        ["sleep"] = new() { itemList = sleep?.item },
    };
}

public class Normal
{
    /// <summary>
    /// A field, unlike its neighbours; Json.NET reads public fields too, but code that goes through
    /// properties only won't find it.
    /// </summary>
    public string style;
    public string collocation { get; set; }
    public string[] item { get; set; }
}

public class Perm
{
    public string[] item { get; set; }
}

public class Shower
{
    public string[] item { get; set; }
}

public class Sleep
{
    public string[] item { get; set; }
}
