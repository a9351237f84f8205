using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>Something for record players: a tune of content/sounds and a drawing by its id, a text by its name.</summary>
/// <param name="Seconds">Of the tune, which is played several times.</param>
sealed record Disc(string Id, int Seconds)
{
    const int Times = 8;

    static readonly Disc[] all = [new("tram", 21), new("pancakes", 17), new("lighthouse", 21)];

    public static JObject ForServer() => new()
    {
        ["records"] = new JArray(all.Select(disc => new JObject
        {
            ["id"] = disc.Id, ["title"] = "phone_record_" + disc.Id, ["picture"] = $"server/records/{disc.Id}.png", ["sound"] = $"server/records/{disc.Id}.wav",
            ["times"] = Times, ["seconds"] = disc.Seconds * Times,
        })),
    };
}
