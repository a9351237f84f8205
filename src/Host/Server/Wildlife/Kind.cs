using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Wildlife;

/// <summary>A kind of small creature.</summary>
/// <param name="Part">The one part of town in which it lives; empty when it lives wherever its habitat is.</param>
/// <param name="Spot">The one spot there, by its text.</param>
sealed record Kind(string Id, Habitat Home, string Part, string Spot)
{
    public string English { get; init; }
    public string Chinese { get; init; }
    public string Picture { get; init; }

    /// <summary>From D, of which there are many, over C, B, A and S to SS.</summary>
    public string Grade { get; init; }

    public string Colour { get; init; }

    /// <summary>How narrow its home is: everywhere, one part of town, one spot. 0 for those of a kind of place.</summary>
    public int Level => Home.Sort == Habitat.Place ? 0 : Part == "" ? 1 : Spot == "" ? 2 : 3;

    public bool LivesIn(Quarter quarter) => Home.IsIn(quarter) && (Part == "" || Part == quarter.Key);

    public string Name(Texts texts) => texts.Language.StartsWith("zh", StringComparison.Ordinal) ? Chinese : English;

    /// <summary>What it calls its home.</summary>
    public string HomeName(Texts texts) => Spot != "" ? texts.Of("habitat_" + Spot) : Part != "" ? Quarter.Of(Part).Name(texts) : Home.Name(texts);

    /// <summary>What stands before its name where it comes from a land: "Lighthouse" Splash.</summary>
    public string Origin(Texts texts) => Home.Sort == Habitat.Place || Part != "" && Spot == "" ? HomeName(texts) : texts.Of("creature_from_" + (Spot == "" ? Home.Key : Spot));
}

/// <summary>All kinds that there are, and how others are told of them.</summary>
sealed class Kinds
{
    readonly ServerTools tools;
    readonly Signs signs;

    public Kinds(ServerTools tools, Signs signs)
    {
        (this.tools, this.signs) = (tools, signs);
        All = [.. (tools.Catalogue.Read("creatures")["creatures"] as JArray ?? []).OfType<JObject>().Select(Read)];
    }

    public IReadOnlyList<Kind> All { get; }

    public Kind Of(string id) => All.FirstOrDefault(kind => kind.Id == id);

    static Kind Read(JObject from)
    {
        // "park", "coast", "coast/beach" or "coast/beach/pier".
        var home = from.Get("home", "park").Split('/');
        return new(from.Get("id", ""), Habitat.Of(home[0]) ?? Habitat.All[0], home.ElementAtOrDefault(1) ?? "", home.ElementAtOrDefault(2) ?? "")
        {
            English = from.Get("english", ""), Chinese = from.Get("chinese", ""), Picture = from.Get("image", ""),
            Grade = from.Get("grade", "D"), Colour = from.Get("colour", ""),
        };
    }

    public string Picture(Kind kind) => tools.Files.Address + "content/" + kind.Picture;

    public string Sign(Habitat habitat) => signs.Of(habitat.Sign, habitat.Colour);

    /// <summary>Where it lives, beside what else is told of it.</summary>
    public JObject AddHome(JObject to, Kind kind)
    {
        to["plimmo_type"] = kind.Home.Sort;
        var home = new JObject { ["name_key"] = kind.HomeName(tools.Texts), ["icon"] = Sign(kind.Home) };
        to["poi_plimmo"] = kind.Home.Sort == Habitat.Place ? home : null;
        to["region_plimmo"] = kind.Home.Sort == Habitat.Place ? null : home;
        if (kind.Home.Sort == Habitat.Place) return to;
        home["region_level"] = kind.Level;
        home["region_level_key"] = "creature_level_" + kind.Level;
        return to;
    }

    /// <param name="isCalled">Whether the reader has called one.</param>
    public JObject Card(Kind kind, bool isCalled) => new()
    {
        ["asset_id"] = kind.Id, ["name_key"] = kind.Name(tools.Texts), ["image"] = Picture(kind), ["rarity"] = kind.Grade, ["color"] = kind.Colour,
        ["owned"] = isCalled ? 2 : 1,
    };
}
