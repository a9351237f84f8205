/*
 * Turns the JSON of an outfit into a checked record and back. Read goes through the members it
 * knows with Ids, OneId and ReadColours, which take a missing or null value as empty but throw a
 * ServerError for a wrong type or too many entries. Other members are lost, because Write builds
 * its result from the properties alone. AccountArea keeps the text of Write in its table and reads
 * it again with Read, so the two have to agree on every member's name.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>What someone wears: the record that travels with every user.</summary>
public sealed record Outfit
{
    const string Everyday = "normal";
    /// <summary>
    /// MostItems holds for each list by itself, so 200 stickers may go with 200 items. Longest
    /// counts the characters of the whole outfit as written, LongestId those of one id.
    /// </summary>
    const int MostItems = 200, MostOccasions = 20, Longest = 100_000, LongestId = 100;

    /// <summary>Clothes for every occasion: "normal" for every day, others such as "sleep".</summary>
    public IReadOnlyDictionary<string, Clothes> Dress { get; init; } = new Dictionary<string, Clothes>();

    /// <summary>The face's shapes.</summary>
    public IReadOnlyList<string> Face { get; init; } = [];

    /// <summary>What is painted on it.</summary>
    public IReadOnlyList<string> Stickers { get; init; } = [];

    /// <summary>Of hair, skin and the like, each {"tag", "select_color", …}.</summary>
    public IReadOnlyList<JObject> Colours { get; init; } = [];

    /// <summary>
    /// Stands in the JSON as "clolor_shade_info". Read and Write have to keep that spelling, or
    /// kept outfits lose their shades.
    /// </summary>
    public IReadOnlyList<JObject> Shades { get; init; } = [];

    public bool IsModel { get; init; }

    /// <summary>
    /// Register falls back on this when nobody chose an outfit, and measures a newcomer's clothes
    /// against it.
    /// </summary>
    public static Outfit Default { get; } = Of("22101811315701010000011", "22101811322701010000011");

    /// <summary>Everything that has an id.</summary>
    public IEnumerable<string> Assets => Dress.Values.SelectMany(clothes => clothes.Items).Concat(Face).Concat(Stickers);

    public static Outfit Of(params IReadOnlyList<string> everyday) => new() { Dress = new Dictionary<string, Clothes> { [Everyday] = new(everyday) } };

    /// <summary>Takes the members it knows and refuses a record that can't be worn.</summary>
    public static Outfit Read(JObject from)
    {
        // A null record ends here too, so callers may pass the result of a failed "as JObject".
        if (from?["dress"] is not JObject dress || dress[Everyday] is not JObject) throw Refused("no everyday outfit");
        if (dress.Count > MostOccasions) throw Refused("too many outfits");
        var outfit = new Outfit
        {
            Dress = dress.Properties().ToDictionary(one => one.Name, one => one.Value is JObject worn
                ? new Clothes(Ids(worn["item"])) { Style = OneId(worn["style"]), Look = OneId(worn["collocation"]), Box = OneId(worn["bindbox"]) }
                : throw Refused("an empty outfit")),
            Face = Ids(from["facial"]),
            Stickers = Ids(from["sticker"]),
            Colours = ReadColours(from["color_info"]),
            Shades = ReadColours(from["clolor_shade_info"]),
            IsModel = from["qv_model"]?.Type == JTokenType.Integer && (long)from["qv_model"] == 1,
        };
        // It goes out with every list that its wearer is in.
        return Json.Text(outfit.Write()).Length <= Longest ? outfit : throw Refused("too long");
    }

    /// <summary>
    /// SaveOutfit compares this text with the kept one. With other names or another order of
    /// members, unchanged clothes would look new and lose their pictures.
    /// </summary>
    public JObject Write() => new()
    {
        ["dress"] = new JObject(Dress.Select(one => new JProperty(one.Key, new JObject
        {
            ["item"] = new JArray(one.Value.Items), ["style"] = one.Value.Style, ["collocation"] = one.Value.Look, ["bindbox"] = one.Value.Box,
        }))),
        ["facial"] = new JArray(Face),
        ["sticker"] = new JArray(Stickers),
        ["color_info"] = new JArray(Colours),
        ["clolor_shade_info"] = new JArray(Shades),
        ["qv_model"] = IsModel ? 1 : 0,
    };

    static string[] Ids(JToken list)
    {
        if (list is null or { Type: JTokenType.Null }) return [];
        if (list is not JArray ids || ids.Count > MostItems) throw Refused("a list of ids is wrong");
        // OneId gives null for a null entry: fine for a style, but refused inside a list.
        return [.. ids.Select(id => OneId(id) ?? throw Refused("an empty id"))];
    }

    static string OneId(JToken id)
    {
        if (id is null or { Type: JTokenType.Null }) return null;
        // Whole numbers become text, so 2210 gives "2210"; objects, fractions and booleans are
        // refused.
        return id is JValue { Type: JTokenType.String or JTokenType.Integer } && id.ToString().Length <= LongestId ? id.ToString() : throw Refused("an id is wrong");
    }

    static JObject[] ReadColours(JToken list)
    {
        if (list is null or { Type: JTokenType.Null }) return [];
        if (list is not JArray colours || colours.Count > MostItems || colours.Any(c => c is not (JObject or { Type: JTokenType.Null }))) throw Refused("the colours are wrong");
        // Nulls passed the check above and counted towards the limit, but are dropped here: [null,
        // {…}] gives one colour.
        return [.. colours.OfType<JObject>()];
    }

    static ServerError Refused(string why) => new(ServerError.Malformed, "outfit: " + why);
}

/// <summary>Clothes for one occasion.</summary>
public sealed record Clothes(IReadOnlyList<string> Items)
{
    public string Style { get; init; }

    /// <summary>The kept look that it is, if any.</summary>
    public string Look { get; init; }

    public string Box { get; init; }
}
