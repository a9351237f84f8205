using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Boxes;

/// <summary>How rare a prize is, how often it comes, what it is worth to who has it already, and the luck that it brings.</summary>
sealed record Rarity(uint Level, int Percent, uint Cards, uint Luck)
{
    public const uint Rare = 300;

    /// <summary>The rarest first. The percents count what the guarantee adds.</summary>
    public static readonly Rarity[] All = [new(400, 2, 48, 25), new(300, 8, 24, 15), new(200, 28, 6, 8), new(100, 62, 3, 5)];

    public static Rarity Of(uint level) => All.First(r => r.Level == level);
}

/// <summary>An outfit that no shop sells.</summary>
sealed record BoxPrize(string Id, string Name, uint Rarity, string[] Pieces, string Picture, ulong[] AlsoIn)
{
    public BoxSeries Series { get; init; }

    public string NameKey => "box_prize_" + Name;

    public string LineKey => NameKey + "_line";

    /// <summary>Under which the wardrobe and an outfit know it.</summary>
    public string Card => "box_" + Id;
}

/// <summary>Prizes that come in boxes of one kind.</summary>
sealed record BoxSeries(ulong Id, ulong Category, string Name, string Colour)
{
    public const ulong Timed = 2, Bonus = 3;

    public List<BoxPrize> Prizes { get; } = [];

    public string NameKey => "box_series_" + Name;

    public string AboutKey => NameKey + "_about";

    public string Picture(string kind) => $"server/boxes/{Name}_{kind}.png";

    /// <summary>A timed series is there for most of every month.</summary>
    public (DateTimeOffset From, DateTimeOffset To)? Season(DateTimeOffset now)
    {
        if (Category != Timed) return null;
        var first = new DateTimeOffset(now.Year, now.Month, 1, 0, 0, 0, now.Offset);
        return (first, first.AddDays(27));
    }

    public bool IsOpen(DateTimeOffset now) => Category != Bonus && (Season(now) is not { } season || now < season.To);
}

/// <summary>Everything that is in boxes, from "server/boxes.json".</summary>
sealed class BoxCatalogue(Catalogue catalogue)
{
    // Nobody opens boxes while the program starts.
    readonly Lazy<List<BoxSeries>> series = new(() => [.. Read(catalogue)]);

    public IReadOnlyList<BoxSeries> Series => series.Value;

    public IReadOnlyList<BoxPrize> Prizes => field ??= [.. Series.SelectMany(s => s.Prizes)];

    static IEnumerable<BoxSeries> Read(Catalogue catalogue)
    {
        foreach (var from in (catalogue.Read("boxes")["series"] as JArray ?? []).OfType<JObject>())
        {
            var series = new BoxSeries(from.Get("id", 0ul), from.Get("category", 0ul), from.Get("name", ""), from.Get("colour", ""));
            series.Prizes.AddRange(((JArray)from["prizes"]).OfType<JObject>().Select(p => new BoxPrize(
                p.Get("id", ""), p.Get("name", ""), p.Get("rarity", 0u), p["pieces"]!.ToObject<string[]>(), p.Get("picture", ""), p["also_in"]?.ToObject<ulong[]>() ?? []) { Series = series }));
            yield return series;
        }
    }

    public BoxPrize Find(string id) => Prizes.FirstOrDefault(p => p.Id == id);

    /// <summary>What a box of the series may hold.</summary>
    public IEnumerable<BoxPrize> In(BoxSeries series) => Prizes.Where(p => p.Series == series || p.AlsoIn.Contains(series.Id));
}
