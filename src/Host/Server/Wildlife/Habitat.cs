using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;

namespace Host.Server.Wildlife;

/// <summary>Where small creatures live: in one kind of place, or on a stretch of land. Its name stands in content/texts behind "habitat_KEY".</summary>
/// <param name="Quarters">The parts of town that have it.</param>
sealed record Habitat(string Key, string Sign, string Colour, params string[] Quarters)
{
    /// <summary>The 3D part's numbers for the two sorts.</summary>
    public const int Place = 1, Land = 2;

    public int Sort { get; init; } = Place;

    /// <summary>Places that are of this kind.</summary>
    public string[] Spots { get; init; } = [];

    public static readonly IReadOnlyList<Habitat> All =
    [
        new("park", "leaf", "#7CCDB2", "home", "hill", "gardens") { Spots = ["park", "garden", "river", "hill", "kites", "greenhouse", "frogs", "maze"] },
        new("residence", "home", "#F2776B", "home", "oldtown") { Spots = ["home"] },
        new("school", "book", "#7DB4EA", "hill", "oldtown") { Spots = ["library", "books", "stars"] },
        new("office_building", "office", "#8D7A86", "harbour", "island") { Spots = ["station", "crane", "ferry", "postbox"] },
        new("minimart", "basket", "#FFB84D", "home", "oldtown", "island") { Spots = ["market", "records", "tailor"] },
        new("restaurant", "cup", "#F5A25D", "home", "harbour", "beach") { Spots = ["cafe", "dumplings", "bakery", "fish", "ices"] },
        new("toilet", "drop", "#B79CE8", "gardens", "beach") { Spots = ["laundry"] },
        new("town", "sparkle", "#F48FB1", "home", "hill", "oldtown", "gardens") { Sort = Land },
        new("coast", "boat", "#5FA8D3", "harbour", "island", "beach") { Sort = Land },
    ];

    public static Habitat Of(string key) => All.FirstOrDefault(one => one.Key == key);

    /// <summary>What a named place is; null for one of which nothing is known.</summary>
    public static Habitat OfSpot(string spot) => All.FirstOrDefault(one => one.Spots.Contains(spot));

    public bool IsIn(Quarter quarter) => Quarters.Contains(quarter.Key);

    public string Name(Texts texts) => texts.Of("habitat_" + Key);
}
