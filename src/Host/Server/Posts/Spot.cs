/*
 * Lists the fixed places of the town and finds them by key, by room or by quarter. The key is what
 * everything else holds on to: it makes the room's name and the key of the text, and it is stored
 * with posts and invitations. No spot says which quarter it is in; that follows from its
 * coordinates, through Quarter.Nearest. Quarter in turn measures its own middle from Home, so
 * moving Home moves the whole grid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>A place of the town that has a name: content/texts behind "place_KEY".</summary>
/// <param name="Kind">What its room looks like: content/rooms.txt under "place-KIND".</param>
sealed record Spot(string Key, double Longitude, double Latitude, string Kind = "green")
{
    /// <summary>Those around the home.</summary>
    public static readonly IReadOnlyList<Spot> All =
    [
        new("home", 103.8320, 1.2853), new("market", 103.8341, 1.2862, "cafe"), new("river", 103.8362, 1.2889, "sea"), new("cafe", 103.8312, 1.2847, "cafe"), new("library", 103.8297, 1.2836, "shop"),
        new("pier", 103.8391, 1.2812, "sea"), new("records", 103.8327, 1.2859, "shop"), new("garden", 103.8268, 1.2875), new("dumplings", 103.8333, 1.2841, "cafe"), new("park", 103.8285, 1.2822),
        new("cinema", 103.8352, 1.2850, "shop"), new("books", 103.8308, 1.2864, "shop"), new("station", 103.8376, 1.2835, "shop"), new("hill", 103.8249, 1.2858), new("bakery", 103.8318, 1.2871, "cafe"),
        new("laundry", 103.8301, 1.2843, "shop"),
    ];

    /// <summary>The other quarters have places, too.</summary>
    public static readonly IReadOnlyList<Spot> Everywhere =
    [
        .. All,
        new("stars", 103.8268, 1.3099), new("teahouse", 103.8368, 1.3104, "cafe"), new("kites", 103.8375, 1.3009), new("steps", 103.8273, 1.3000),
        new("clock", 103.8368, 1.2704, "shop"), new("puppets", 103.8375, 1.2609, "shop"), new("tailor", 103.8273, 1.2600, "shop"), new("noodles", 103.8268, 1.2699, "cafe"),
        new("greenhouse", 103.8175, 1.2809), new("frogs", 103.8073, 1.2800), new("maze", 103.8068, 1.2899), new("seeds", 103.8168, 1.2904, "shop"),
        new("fish", 103.8473, 1.2800, "sea"), new("crane", 103.8468, 1.2899, "sea"), new("ferry", 103.8568, 1.2904, "sea"), new("lamps", 103.8575, 1.2809, "shop"),
        new("lighthouse", 103.8668, 1.2899, "sea"), new("shells", 103.8768, 1.2904, "sea"), new("postbox", 103.8775, 1.2809, "sea"), new("inn", 103.8673, 1.2800, "cafe"),
        new("surf", 103.8568, 1.2704, "sea"), new("ices", 103.8575, 1.2609, "cafe"), new("dunes", 103.8473, 1.2600, "sea"), new("bandstand", 103.8468, 1.2699, "sea"),
    ];

    /// <summary>
    /// Room puts it before the key and OfRoom looks for it: "place_market" leads back to the
    /// market. "place_home" gives null, like the room of a person.
    /// </summary>
    const string Rooms = "place_";

    /// <summary>
    /// Has to stay the first of the list.
    /// </summary>
    public static Spot Home => All[0];

    /// <summary>Its room, where everybody may come in.</summary>
    public string Room => Rooms + Key;

    /// <summary>Null for rooms of people.</summary>
    public static Spot OfRoom(string room) => room.StartsWith(Rooms, StringComparison.Ordinal) ? Everywhere.FirstOrDefault(spot => spot != Home && spot.Room == room) : null;

    /// <summary>
    /// Throws for a quarter without any spot, so a new quarter needs at least one place that is
    /// nearest to it. The home itself isn't among the answers.
    /// </summary>
    public static IReadOnlyList<Spot> In(Quarter quarter) => byQuarter.Value[quarter];

    /// <summary>
    /// Grouped once, at the first question. The pier at 103.8391 is 0.0071 from the middle of the
    /// home quarter and 0.0129 from that of the harbour, so it belongs to the home.
    /// </summary>
    static readonly Lazy<Dictionary<Quarter, List<Spot>>> byQuarter = new(() =>
        Everywhere.Where(spot => spot != Home).GroupBy(spot => Quarter.Nearest(spot.Longitude, spot.Latitude)).ToDictionary(spots => spots.Key, spots => spots.ToList()));

    /// <summary>Names the place of a post for whoever reads it.</summary>
    public static void Name(JObject show, Texts texts)
    {
        // Writes into the record it is given. A place whose id isn't in the list keeps the name it
        // came with.
        if (Everywhere.FirstOrDefault(spot => spot.Key == show.Get("custom_location_osm_id", "")) is { } known) show["custom_location_osm_name"] = known.Name(texts);
    }

    public string Name(Texts texts) => texts.Of("place_" + Key);
}
