using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>What someone wears, and pictures of them in it, face and figure: paths in the content folder.</summary>
sealed record Dressed(Outfit Outfit, string Portrait = "", string Figure = "", int Gender = 0)
{
    /// <summary>Their profile picture as the server stores it; empty without one.</summary>
    public string Face => Portrait == "" ? "" : "content/" + Portrait;
}

/// <summary>Dresses people: each in a whole look of their own out of the catalogue, else in one thing of every menu, else in the default clothes.</summary>
sealed class Outfits
{
    /// <summary>Body, head and two pieces.</summary>
    const int Bare = 4;

    const int MostTries = 50, FewTries = 6, Welcoming = 4;

    readonly Random random;
    readonly List<JObject> menus;
    readonly List<Dressed> looks, neighbours, left = [];
    List<string> colours;

    public Outfits(Catalogue catalogue, Random random)
    {
        this.random = random;
        var dress = catalogue.Read("dress");
        menus = [.. Goods.Menus(dress).Where(menu => FreeOf(menu).Any())];
        // Underwear is a look too, but nobody goes out in it.
        looks = [.. Looks("looks")];
        neighbours = [.. Looks("neighbours")];

        IEnumerable<Dressed> Looks(string name) => (dress[name] as JArray ?? []).OfType<JObject>()
            .Select(look => new Dressed(Outfit.Read(look), look.Get("portrait", ""), look.Get("figure", ""), look.Get("gender", 0))).Where(look => look.Outfit.Assets.Count() > Bare);
    }

    /// <summary>How every new person looks, and nobody else.</summary>
    public Dressed Newcomer => looks.FirstOrDefault() ?? Mixed();

    /// <summary>The looks in which everything is free, but for those of the friends who welcome somebody new: nobody meets their twin first.</summary>
    IEnumerable<Dressed> Free
    {
        get
        {
            var priceless = menus.SelectMany(FreeOf).Select(thing => thing.Id).Concat(Outfit.Default.Assets).ToHashSet();
            return looks.Skip(1 + Welcoming).Where(look => look.Outfit.Assets.All(priceless.Contains));
        }
    }

    /// <summary>Nobody gets what another one wears while there is anything else.</summary>
    /// <param name="gender">0 wears everything.</param>
    public Dressed Next(int gender)
    {
        if (looks.Count < 2) return Mixed();
        if (!left.Exists(Fits)) left.AddRange(looks.Skip(1).Concat(neighbours).Where(look => !left.Contains(look)));
        var next = left.Find(Fits) ?? left[0];
        left.Remove(next);
        return next;

        bool Fits(Dressed look) => gender == 0 || look.Gender == 0 || look.Gender == gender;
    }

    /// <summary>What somebody in town wears already.</summary>
    readonly HashSet<string> worn = [];

    static string Whole(Outfit outfit) => string.Join(' ', outfit.Assets.Order(StringComparer.Ordinal));

    /// <summary>Their faces, too, belong to them.</summary>
    public void Leave(IEnumerable<Outfit> others)
    {
        worn.UnionWith(others.Select(Whole));
        left.AddRange(looks.Skip(1).Concat(neighbours).Where(look => !worn.Contains(Whole(look.Outfit))));
    }

    /// <summary>A look in colours of its own, with a hat or glasses now and then; nobody else has it.</summary>
    public Dressed Varied(int gender)
    {
        var look = Next(gender);
        if (looks.Count < 2) return look;
        for (var i = 0; ; i++)
            if (Vary(look) is var varied && (worn.Add(Whole(varied.Outfit)) || i == MostTries)) return varied;
    }

    /// <summary>The free looks in other colours than those in which people in town wear them.</summary>
    public List<Dressed> FreeAndNew()
    {
        return [.. Free.Select(look => Enumerable.Range(0, FewTries).Select(_ => Vary(look)).MaxBy(other => other.Outfit.Assets.Except(look.Outfit.Assets).Count(IsSeenFirst)))];

        static bool IsSeenFirst(string piece) => piece.StartsWith("top_", StringComparison.Ordinal) || piece.StartsWith("bottom_", StringComparison.Ordinal) || piece.StartsWith("dress_", StringComparison.Ordinal);
    }

    Dressed Vary(Dressed look)
    {
        colours ??= [.. menus.SelectMany(FreeOf).Select(thing => thing.Id)];
        var dress = look.Outfit.Dress.ToDictionary(one => one.Key, one => one.Value with { Items = [.. one.Value.Items.Select(Other).Concat(Extras(one.Value.Items)).Distinct()] });
        return look with { Outfit = look.Outfit with { Dress = dress }, Figure = "" };

        string Other(string item)
        {
            var same = colours.FindAll(id => id.StartsWith(item, StringComparison.Ordinal) && (id.Length == item.Length || id[item.Length] == '_'));
            return same.Count == 0 ? item : same[random.Next(same.Count)];
        }

        IEnumerable<string> Extras(IReadOnlyList<string> items) => menus
            .Where(menu => menu.Get("name_key", "") is "wardrobe_hats" or "wardrobe_glasses" && random.Next(4) == 0)
            .Select(menu => FreeOf(menu).Select(thing => thing.Id).ToList()).Where(all => !items.Any(all.Contains)).Select(all => all[random.Next(all.Count)]);
    }

    static IEnumerable<Thing> FreeOf(JObject menu) => Goods.ThingsOf(menu).Where(thing => thing.Price == 0);

    Dressed Mixed()
    {
        if (menus.Count == 0) return new Dressed(Outfit.Default);
        return new Dressed(Outfit.Of(Pick("dress")) with { Face = Pick("facial"), Stickers = Pick("sticker"), Colours = [.. Any("color").Select(thing => thing.OnCard["color_info"]).OfType<JObject>()] });

        string[] Pick(string wear) => [.. Any(wear).Select(thing => thing.Id)];

        IEnumerable<Thing> Any(string wear) => menus.Where(menu => menu.Get("wear", "dress") == wear).Select(menu => FreeOf(menu).ToList()).Select(things => things[random.Next(things.Count)]);
    }
}
