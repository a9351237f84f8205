using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>How a flower's life goes, in milliseconds from its planting, and the energy that it gives each time.</summary>
public sealed record FlowerLife(long Bud, long Bloom, long Wither, long Period, int Energy)
{
    const long Minute = 60_000, Hour = 60 * Minute, Day = 24 * Hour;

    /// <summary>What has gathered while nobody came: a night is worth three times an hour.</summary>
    const int MostGathered = 3, PeriodsForMore = 4;

    /// <summary>What a friend may take along.</summary>
    const int ForGuests = 2;

    /// <summary>The simplest bloom while one waits, the rarest overnight and for good. None withers over a weekend away.</summary>
    public static FlowerLife Of(string level) => level switch
    {
        "SS" => new(4 * Hour, 10 * Hour, 3650 * Day, 6 * Hour, 60),
        "S" => new(2 * Hour, 6 * Hour, 8 * Day, 4 * Hour, 30),
        "A" => new(20 * Minute, Hour, 6 * Day, 2 * Hour, 12),
        _ => new(Minute, 3 * Minute, 4 * Day, Hour, 5),
    };

    public long After(long waited, bool isOwn) =>
        !isOwn ? Math.Min(ForGuests, Energy) : (long)(Energy * Math.Clamp(1 + (waited / Period - 1) / (double)PeriodsForMore, 1, MostGathered));
}

/// <summary>A kind of flower out of flowers.json; its asset is that of the open flower.</summary>
public sealed record FlowerKind(string Id, string Name, string Level)
{
    public string Language { get; init; } = "";

    /// <summary>Of the seed, and of the flower in bloom.</summary>
    public string Seed { get; init; } = "";
    public string Picture { get; init; } = "";

    /// <summary>In coins; 0 isn't sold.</summary>
    public long Price { get; init; }

    /// <summary>Of the page that shows it.</summary>
    public string Light { get; init; } = "";
    public string Dark { get; init; } = "";

    public FlowerLife Life { get; } = FlowerLife.Of(Level);

    public static IReadOnlyList<FlowerKind> ReadAll(Catalogue catalogue) =>
        [.. (catalogue.Read("flowers")["kinds"] as JArray ?? []).OfType<JObject>()
            .Select(from => new FlowerKind(from.Get("id", ""), from.Get("name_key", ""), from.Get("level", "B"))
        {
            Language = from.Get("language_key", ""), Seed = from.Get("seed", ""), Picture = from.Get("picture", ""),
                Price = from.Get("price", 0L),
            Light = from.Get("light", ""), Dark = from.Get("dark", ""),
        })];
}

/// <summary>A flower in a room's garden. Its cube is below 0 when the garden has no place for it just now.</summary>
public sealed record GardenFlower(string Id, string Asset, string Owner, int Cube, int Place)
{
    const int Growing = 1, Mature = 2, Withered = 3;

    public string Extra { get; init; } = "";
    public long Planted { get; init; }

    /// <summary>When somebody last took its energy.</summary>
    public long Taken { get; init; }

    /// <summary>How often: it thanks for that with more blossoms.</summary>
    public int Times { get; init; }

    /// <summary>The times before a clock that was behind made them earlier; 0 when none did.</summary>
    public long PlantedWas { get; init; }
    public long TakenWas { get; init; }

    public bool IsPlaced => Cube >= 0;

    /// <summary>Nothing lies ahead of the clock. What did is kept: the clock may be the one that is wrong.</summary>
    public GardenFlower Until(long now) => Planted <= now && Taken <= now ? this : this with
    {
        Planted = Math.Min(Planted, now), Taken = Math.Min(Taken, now),
            PlantedWas = Math.Max(Planted, PlantedWas), TakenWas = Math.Max(Taken, TakenWas),
    };

    /// <summary>The clock is right again: what only seemed to have withered is as old as it was.</summary>
    public GardenFlower Recovered(FlowerKind kind, long now) => PlantedWas <= Planted || PlantedWas > now || !IsWithered(kind, now) ? this
        : this with { Planted = PlantedWas, Taken = TakenWas > now ? Taken : Math.Max(Taken, TakenWas), PlantedWas = 0, TakenWas = 0 };

    public static GardenFlower Read(JObject from) => new(from.Get("object_id", ""), from.Get("asset_id", ""), from.Get("owner", ""),
        from.Get("block_index", -1), from.Get("pos_index", 0))
    {
        Extra = from.Get("extra", ""), Planted = from.Get("planted", 0L), Taken = from.Get("taken", 0L), Times = from.Get("times", 0),
            PlantedWas = from.Get("planted_was", 0L), TakenWas = from.Get("taken_was", 0L),
    };

    public JObject Write() => new()
    {
        ["object_id"] = Id, ["asset_id"] = Asset, ["owner"] = Owner, ["extra"] = Extra, ["block_index"] = Cube, ["pos_index"] = Place,
            ["planted"] = Planted, ["taken"] = Taken, ["times"] = Times,
            ["planted_was"] = PlantedWas, ["taken_was"] = TakenWas,
    };

    // A clock that was put back makes nothing younger than new.
    long Age(long now) => Math.Max(0, now - Planted);

    public bool IsMature(FlowerKind kind, long now) => Age(now) is var age && age >= kind.Life.Bloom && age < kind.Life.Wither;

    public bool IsWithered(FlowerKind kind, long now) => Age(now) >= kind.Life.Wither;

    /// <summary>Until it gives energy: 0 when it does, -1 when it won't any more.</summary>
    public long UntilEnergy(FlowerKind kind, long now)
    {
        var (age, life) = (Age(now), kind.Life);
        if (age < life.Bloom) return life.Bloom - age;
        if (age >= life.Wither) return -1;
        var left = Taken == 0 ? 0 : Math.Max(0, life.Period - Math.Max(0, now - Taken));
        return age + left < life.Wither ? left : -1;
    }

    /// <summary>What somebody gets who takes its energy now.</summary>
    public long Worth(FlowerKind kind, long now, bool isOwn) => kind.Life.After(now - Math.Max(Taken, Planted + kind.Life.Bloom), isOwn);

    /// <summary>How it is at that time, as the 3D part reads it.</summary>
    public JObject Describe(FlowerKind kind, long now, bool isOwn)
    {
        var (age, life) = (Age(now), kind.Life);
        var status = age < life.Bloom ? Growing : age < life.Wither ? Mature : Withered;
        return new()
        {
            ["name"] = kind.Name, ["Level"] = kind.Level, ["status"] = status,
            ["stage"] = status == Mature ? 0 : status == Withered ? 3 : age < life.Bud ? 1 : 2,
            ["bloom_status"] = status == Growing ? 0 : 1 + Math.Min(2, Times),
            ["count_down_to_bud"] = Math.Max(0, life.Bud - age),
            ["count_down_to_mature"] = Math.Max(0, life.Bloom - age),
            ["count_down_to_wither"] = status == Mature ? life.Wither - age : 0,
            ["count_down_to_next_energy"] = UntilEnergy(kind, now),
            ["next_energy_time_period"] = life.Period,
            ["pre_next_energy"] = status == Withered ? 0 : UntilEnergy(kind, now) == 0 ? Worth(kind, now, isOwn) : life.After(0, isOwn),
        };
    }
}
