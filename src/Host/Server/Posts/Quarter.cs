using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;

namespace Host.Server.Posts;

/// <summary>A part of town with a square of its own: content/texts behind "quarter_KEY". The town is a grid with gaps.</summary>
sealed record Quarter(string Key, int Column, int Row)
{
    /// <summary>In degrees, a bit more than two kilometres.</summary>
    const double Width = 0.02;

    /// <summary>Up, down, left, right, as the 3D part counts them from 1.</summary>
    static readonly (int Column, int Row)[] directions = [(0, 1), (0, -1), (-1, 0), (1, 0)];

    public static readonly IReadOnlyList<Quarter> All =
    [
        new("home", 0, 0), new("hill", 0, 1), new("oldtown", 0, -1), new("gardens", -1, 0), new("harbour", 1, 0), new("island", 2, 0), new("beach", 1, -1),
    ];

    public static Quarter Home => All[0];

    public double Longitude => Spot.Home.Longitude + Column * Width;

    public double Latitude => Spot.Home.Latitude + Row * Width;

    public static Quarter Of(string key) => All.FirstOrDefault(quarter => quarter.Key == key);

    /// <summary>The home for a phone that doesn't know where it is.</summary>
    public static Quarter Nearest(double longitude, double latitude) => longitude == 0 && latitude == 0 ? Home
        : All.MinBy(quarter => Math.Pow(quarter.Longitude - longitude, 2) + Math.Pow(quarter.Latitude - latitude, 2));

    /// <summary>Null where the town ends.</summary>
    public Quarter Next(long direction) => direction < 1 || direction > directions.Length ? this
        : All.FirstOrDefault(other => (other.Column, other.Row) == (Column + directions[direction - 1].Column, Row + directions[direction - 1].Row));

    public string Name(Texts texts) => texts.Of("quarter_" + Key);
}
