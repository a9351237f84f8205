using System;
using System.Collections.Generic;
using System.Linq;

namespace Content.Avatar;

/// <summary>An existing garment in cloth of its own.</summary>
public sealed record Dye(Type Garment, Print Print, int[] Colours)
{
    public override string ToString() => $"{string.Join(' ', Colours.Select(c => c.ToString("X6")))} {Print}";
}

/// <summary>An outfit that only surprise boxes hold.</summary>
/// <param name="Rarity">100 for the common ones, 400 for the rarest.</param>
/// <param name="Look">Who wears it in its picture.</param>
public sealed record BoxPrize(string Name, int Rarity, string Look, params Dye[] Wears)
{
    /// <summary>Numbers of series whose boxes may hold it, too.</summary>
    public int[] AlsoIn { get; init; } = [];
}

/// <summary>One kind of box.</summary>
/// <param name="Category">1 always there, 2 for some weeks of each month, 3 in no box: luck buys it.</param>
public sealed record BoxSeries(int Id, int Category, string Name, int Colour, params BoxPrize[] Prizes);

/// <summary>Clothes that are won and never sold: the wardrobe's shop leaves them out.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class OnlyWonAttribute : Attribute;
