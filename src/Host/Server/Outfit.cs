/*
 * Rebuilds an outfit record from the members it knows, so whatever else came with it is dropped
 * and what is missing becomes an empty list, null or 0. Clean passes lists to Ids, single ids to
 * OneId and colours to Colors; the first breach throws, so no half-checked record comes back.
 */
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>The outfit record that travels with every user.</summary>
public static class Outfit
{
    /// <summary>
    /// MostItems holds for each list by itself. Longest counts characters of the whole cleaned
    /// text, and so also bounds the colours, whose members are copied unread.
    /// </summary>
    const int MostItems = 200, Longest = 100_000;
    static readonly string[] DefaultClothes = ["22101811315701010000011", "22101811322701010000011"];

    /// <summary>
    /// Built anew on every call, so a caller that changes its copy leaves the next one as it was.
    /// </summary>
    public static JObject Default => Clean(new JObject
    {
        ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray(DefaultClothes) } },
    });

    /// <summary>The record with all its members and nothing else; refuses one that can't be worn.</summary>
    public static JObject Clean(JObject outfit)
    {
        if (outfit?["dress"] is not JObject dress || dress["normal"] is not JObject) throw Refused("no everyday outfit");
        if (dress.Count > 20) throw Refused("too many outfits");
        var statuses = new JObject();
        foreach (var status in dress.Properties())
        {
            // Status names are kept as they come; only what is worn under them is rebuilt.
            if (status.Value is not JObject worn) throw Refused("an empty outfit");
            statuses[status.Name] = new JObject
            {
                ["item"] = Ids(worn["item"]),
                ["style"] = OneId(worn["style"]),
                ["collocation"] = OneId(worn["collocation"]),
                ["bindbox"] = OneId(worn["bindbox"]),
            };
        }
        var clean = new JObject
        {
            ["dress"] = statuses,
            ["facial"] = Ids(outfit["facial"]),
            ["sticker"] = Ids(outfit["sticker"]),
            ["color_info"] = Colors(outfit["color_info"]),
            ["clolor_shade_info"] = Colors(outfit["clolor_shade_info"]),
            ["qv_model"] = outfit["qv_model"]?.Type == JTokenType.Integer && (long)outfit["qv_model"] == 1 ? 1 : 0,
        };
        // It goes out with every list that its wearer is in.
        return Json.Text(clean).Length <= Longest ? clean : throw Refused("too long");
    }

    static JArray Ids(JToken list)
    {
        if (list is null or { Type: JTokenType.Null }) return [];
        if (list is not JArray ids || ids.Count > MostItems) throw Refused("a list of ids is wrong");
        // A null is fine for a single id such as "style", but not inside a list.
        return new JArray(ids.Select(id => OneId(id) ?? throw Refused("an empty id")));
    }

    static JToken OneId(JToken id)
    {
        if (id is null or { Type: JTokenType.Null }) return null;
        // Numbers become text, so 123 and "123" are stored alike.
        return id is JValue { Type: JTokenType.String or JTokenType.Integer } && id.ToString().Length <= 100 ? id.ToString() : throw Refused("an id is wrong");
    }

    static JArray Colors(JToken list)
    {
        if (list is null or { Type: JTokenType.Null }) return [];
        if (list is not JArray colors || colors.Count > MostItems || colors.Any(c => c is not (JObject or { Type: JTokenType.Null }))) throw Refused("the colours are wrong");
        return (JArray)colors.DeepClone();
    }

    static ServerError Refused(string why) => new(ServerError.Malformed, "outfit: " + why);
}
