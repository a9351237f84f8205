/*
 * Builds lists of starting cells as offsets from the middle, (0, 0). Rings does the walking: it
 * goes round the middle ring by ring and stops after the first complete ring that reaches the
 * wanted number. The two lists made of rings differ in spacing and number, while the third is
 * fixed.
 */
using System.Collections.Generic;
using System.Linq;

namespace App.Modules.DovSpace.Grid;

/// <summary>Where people stand at first: in rings around the middle.</summary>
public static class GridHelper
{
    public const int MinHSpare = 3, MinVSpare = 6, MinHorSpare = 5;
    public const int EchoMinHSpare = 2, EchoMinVSpare = 4, EchoMinHorSpare = 3;
    public const int _MaxRows = 301, _MaxColumns = 261;

    const int EchoPoints = 8, Sides = 6;

    /// <summary>Always whole rings, for at least so many beside the one in the middle.</summary>
    public static List<(int x, int y)> GetInitList(int count, uint numberOfSide, (int x, int y) cellSize)
    {
        var (x, y) = cellSize == default ? (1, 1) : cellSize;
        // One is added for the middle, so 6 people get 7 points, and 7 people already get 19.
        return count < 1 ? [(0, 0)] : Rings(MinHSpare * x, MinVSpare * y, MinHorSpare * x, (int)numberOfSide, count + 1);
    }

    public static List<(int x, int y)> GetInitListEcho() => Rings(EchoMinHSpare, EchoMinVSpare, EchoMinHorSpare, Sides, EchoPoints);

    public static List<(int x, int y)> GetInitAmusementPark() => [(0, 3), (-3, 2), (3, 2)];

    /// <summary>
    /// With six sides the steps add up to zero, so a ring closes; ring 1 has 6 points and ring 2
    /// has 12. Eight wanted points therefore give 1 + 6 + 12 = 19.
    /// </summary>
    static List<(int x, int y)> Rings(int slant, int depth, int width, int sides, int atLeast)
    {
        (int x, int y)[] steps = [(-slant, -depth), (-width, 0), (-slant, depth), (slant, depth), (width, 0), (slant, -depth)];
        var used = steps.Take(sides).ToArray();
        List<(int x, int y)> points = [(0, 0)];
        var at = points[0];
        for (int ring = 1; points.Count < atLeast; ring++)
        {
            at = (at.x + width, at.y);
            points.Add(at);
            // The last move comes back to where the ring began.
            foreach (var (x, y) in used.SelectMany(step => Enumerable.Repeat(step, ring)).SkipLast(1))
                points.Add(at = (at.x + x, at.y + y));
            if (used.Length > 0)
                at = (at.x + used[^1].x, at.y + used[^1].y);
        }
        return points;
    }
}
