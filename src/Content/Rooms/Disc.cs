using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>Something for record players: a tune of content/sounds and a drawing by its id, a text by its name.</summary>
/// <param name="Seconds">As long as the tune, its last notes included.</param>
sealed record Disc(string Id, int Seconds)
{
    static readonly Disc[] all = [new("tram", 100), new("pancakes", 110), new("lighthouse", 93)];

    public static JObject ForServer() => new()
    {
        ["records"] = new JArray(all.Select(disc => new JObject
        {
            ["id"] = disc.Id, ["title"] = "phone_record_" + disc.Id, ["picture"] = $"server/records/{disc.Id}.png", ["sound"] = $"server/records/{disc.Id}.wav",
            ["seconds"] = disc.Seconds,
        })),
    };
}
