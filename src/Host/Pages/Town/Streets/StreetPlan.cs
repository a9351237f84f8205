using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The streets of one quarter, worked out from its name: the same in every run. At its borders they meet those of its neighbours.</summary>
sealed class StreetPlan
{
    public const int Blocks = 6;
    const float Step = TownPlan.Quarter / Blocks, Bend = 34;

    readonly SKPoint[,] corners = new SKPoint[Blocks + 1, Blocks + 1];
    uint chance = 2166136261;

    public StreetPlan(string name, SKPoint middle)
    {
        Middle = middle;
        foreach (var letter in name) chance = (chance ^ letter) * 16777619;
        for (var column = 0; column <= Blocks; column++)
            for (var row = 0; row <= Blocks; row++)
            {
                var isFixed = column is 0 or Blocks || row is 0 or Blocks || column == Blocks / 2 && row == Blocks / 2;
                var (x, y) = isFixed ? (0f, 0f) : ((Next() * 2 - 1) * Bend, (Next() * 2 - 1) * Bend);
                corners[column, row] = new(middle.X + (column - Blocks / 2f) * Step + x, middle.Y + (row - Blocks / 2f) * Step + y);
            }
    }

    /// <summary>The square.</summary>
    public SKPoint Middle { get; }

    public SKPoint Corner(int column, int row) => corners[column, row];

    /// <summary>From 0 to 1, in an order that the name decides.</summary>
    public float Next()
    {
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return (chance & 0xFFFFFF) / 16777216f;
    }

    /// <summary>A point within a block, each side 0 to 1.</summary>
    public SKPoint Inside(int column, int row, float across, float down)
    {
        var (upper, lower) = (Between(corners[column, row], corners[column + 1, row], across), Between(corners[column, row + 1], corners[column + 1, row + 1], across));
        return Between(upper, lower, down);
    }

    public static SKPoint Between(SKPoint from, SKPoint to, float part) => new(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);

    /// <summary>Along the streets that run across: nobody's head is over somebody else's name.</summary>
    IEnumerable<SKPoint> Standing()
    {
        for (var column = 0; column < Blocks; column++)
            for (var row = 1; row < Blocks; row++)
            {
                if (column > 0 && (column != Blocks / 2 || row != Blocks / 2)) yield return corners[column, row];
                yield return Between(corners[column, row], corners[column + 1, row], 0.5f);
            }
    }

    /// <summary>Each gets the nearest place on a street that is still free, the first first; who comes with others needs more room.</summary>
    public List<SKPoint> Stand(IEnumerable<(SKPoint Wish, float Room)> wishes)
    {
        var (free, taken) = (new List<SKPoint>(Standing()), new List<SKPoint>());
        foreach (var (wish, room) in wishes)
        {
            if (free.Count == 0) break;
            var best = 0;
            for (var i = 1; i < free.Count; i++)
                if (SKPoint.Distance(free[i], wish) < SKPoint.Distance(free[best], wish)) best = i;
            taken.Add(free[best]);
            free.RemoveAll(other => SKPoint.Distance(other, taken[^1]) <= room);
        }
        return taken;
    }
}
