using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>A piece of furniture as rooms know it; sizes are in cells, and begin with the depth for what hangs.</summary>
public sealed record Piece(string Id, string Category, Cells Size)
{
    /// <summary>What the person reads; a text key where there is one.</summary>
    public string Name { get; init; } = "";

    /// <summary>The piece that it is in other colours; empty for a piece of its own.</summary>
    public string DyedFrom { get; init; } = "";

    /// <summary>What is special about it: "fireworks", "weatherstick", "messageboard" and so on.</summary>
    public string Kind { get; init; } = "";

    public bool Hangs { get; init; }

    /// <summary>Other things can stand on it.</summary>
    public bool Carries { get; init; }

    public bool GoesOnTop { get; init; }

    public int Seats { get; init; }

    /// <summary>One can take it into the hand.</summary>
    public bool IsHeld { get; init; }

    /// <summary>What else it does, as the 3D part numbers it.</summary>
    public int Function { get; init; }

    /// <summary>People put photos into it.</summary>
    public bool ShowsPhotos => Function is 3 or 4 or 11;
}

/// <summary>All furniture there is, out of furniture.json.</summary>
public sealed class Pieces(Catalogue catalogue)
{
    /// <summary>Whoever is asleep or busy takes as much place as somebody who stands.</summary>
    static readonly Cells stateSize = new(4, 11, 4);

    readonly Dictionary<string, Piece> all =
        (catalogue.Read("furniture")["pieces"] as JArray ?? []).OfType<JObject>().Select(Read).ToDictionary(piece => piece.Id);

    readonly HashSet<string> states =
        [.. Goods.Menus(catalogue.Read("menus")["room_status"] as JObject ?? []).SelectMany(Goods.ThingsOf).Select(thing => thing.Id)];

    public IEnumerable<Piece> All => all.Values;

    /// <summary>Null for what the catalogue no longer has: it takes up no place.</summary>
    public Piece this[string asset] => all.GetValueOrDefault(asset ?? "") ?? (states.Contains(asset ?? "") ? new(asset, "state", stateSize) { Seats = 1 } : null);

    static Piece Read(JObject from)
    {
        var size = from["size"] as JArray ?? [0, 0, 0];
        return new(from.Get("id", ""), from.Get("category", ""), new((int)size[0], (int)size[1], (int)size[2]))
        {
            Name = from.Get("name_key", ""),
            DyedFrom = from.Get("dyed_from", ""),
            Kind = from.Get("kind", ""),
            Hangs = from.Get("hangs", false),
            Carries = from.Get("carries", false),
            GoesOnTop = from.Get("on_top", false),
            Seats = from.Get("seats", 0),
            IsHeld = from.Get("held", false),
            Function = from.Get("function", 0),
        };
    }
}
