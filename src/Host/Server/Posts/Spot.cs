using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Posts;

/// <summary>A place of the neighbourhood that has a name: content/texts behind "place_KEY".</summary>
sealed record Spot(string Key, double Longitude, double Latitude)
{
    public static readonly IReadOnlyList<Spot> All =
    [
        new("home", 103.8320, 1.2853), new("market", 103.8341, 1.2862), new("river", 103.8362, 1.2889), new("cafe", 103.8312, 1.2847), new("library", 103.8297, 1.2836),
        new("pier", 103.8391, 1.2812), new("records", 103.8327, 1.2859), new("garden", 103.8268, 1.2875), new("dumplings", 103.8333, 1.2841), new("park", 103.8285, 1.2822),
        new("cinema", 103.8352, 1.2850), new("books", 103.8308, 1.2864), new("station", 103.8376, 1.2835), new("hill", 103.8249, 1.2858), new("bakery", 103.8318, 1.2871),
        new("laundry", 103.8301, 1.2843),
    ];

    public static Spot Home => All[0];

    /// <summary>Names the place of a post for whoever reads it.</summary>
    public static void Name(JObject show, Texts texts)
    {
        if (All.FirstOrDefault(spot => spot.Key == show.Get("custom_location_osm_id", "")) is { } known) show["custom_location_osm_name"] = known.Name(texts);
    }

    public string Name(Texts texts) => texts.Of("place_" + Key);
}
