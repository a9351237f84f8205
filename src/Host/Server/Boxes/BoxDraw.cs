using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.Server.Boxes;

/// <summary>Decides what is in a box.</summary>
static class BoxDraw
{
    /// <summary>The latest box of a series that holds something rare.</summary>
    public const int Guarantee = 20;

    static readonly double rare = Rarity.All.Where(r => r.Level >= Rarity.Rare).Sum(r => r.Percent) / 100.0, chance = ChanceBefore(rare);

    /// <summary>How often a single box has to be rare, so that with the guarantee so many are in all.</summary>
    static double ChanceBefore(double all)
    {
        var (low, high) = (0.0, all);
        for (var i = 0; i < 50; i++)
        {
            var middle = (low + high) / 2;
            // One in so many boxes, counting the one that comes at the latest.
            if (middle / (1 - Math.Pow(1 - middle, Guarantee)) < all) low = middle;
            else high = middle;
        }
        return low;
    }

    /// <param name="left">Boxes until the guarantee; counts on.</param>
    public static BoxPrize Next(Random random, IReadOnlyList<BoxPrize> prizes, ref int left)
    {
        var isRare = left <= 1 || random.NextDouble() < chance;
        left = isRare ? Guarantee : left - 1;
        var rarities = Rarity.All.Where(r => r.Level >= Rarity.Rare == isRare && prizes.Any(p => p.Rarity == r.Level)).ToArray();
        var at = random.Next(rarities.Sum(r => r.Percent));
        var rarity = rarities.First(r => (at -= r.Percent) < 0);
        var all = prizes.Where(p => p.Rarity == rarity.Level).ToArray();
        return all[random.Next(all.Length)];
    }
}
