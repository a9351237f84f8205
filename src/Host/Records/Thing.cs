using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>Something to wear, use or do, as the catalogue describes it.</summary>
public sealed record Thing(string Id, string NameKey, string Picture, long Price)
{
    public int Members { get; init; }

    public string LeastVersion { get; init; } = "";

    /// <summary>The colours it comes in.</summary>
    public JArray Colours { get; init; }

    /// <summary>When friends do it.</summary>
    public string Mood { get; init; } = "";

    /// <summary>How it is done: "emotion", "pose", "state" or "together".</summary>
    public string Act { get; init; } = "";

    /// <summary>It takes the legs too.</summary>
    public bool IsWhole { get; init; }

    /// <summary>Whoever sits can do it and stays seated.</summary>
    public bool FitsSeats => Act == "emotion" && !IsWhole;

    /// <summary>Where a pose begins.</summary>
    public JToken Node { get; init; }

    /// <summary>What one gets: itself, or several things that are sold as one.</summary>
    public IReadOnlyList<string> Parts { get; init; } = [Id];

    /// <summary>What its card says beyond the usual, and what that card's content does.</summary>
    public JObject OnCard { get; init; } = [];

    public JObject InContent { get; init; } = [];

    public static Thing Read(JObject from) => new(from.Get("asset_id", ""), from.Get("name_key", ""), from.Get("thumb_path", ""), from.Get("price", 0L))
    {
        Members = from.Get("vip", 0),
        LeastVersion = from.Get("min_uv", ""),
        Colours = from["colors"] as JArray,
        Mood = from.Get("mood", ""),
        Act = from.Get("act", ""),
        IsWhole = from.Get("whole", false),
        Node = from["node"],
        OnCard = from["card"] as JObject ?? [],
        InContent = from["content"] as JObject ?? [],
    };

    /// <summary>The things of a list, or none.</summary>
    public static IEnumerable<Thing> ReadAll(JToken list) => (list as JArray ?? []).OfType<JObject>().Select(Read);
}
