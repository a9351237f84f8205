using System.Collections.Generic;
using System.Linq;

namespace Host.Bridge;

/// <summary>Remembers which growing numbers have been seen, in little space: all up to a floor, and the few above it.</summary>
sealed class SeenNumbers
{
    const int MostAbove = 4096;
    readonly HashSet<long> above = [];
    long floor;

    /// <summary>False when the number was seen before.</summary>
    public bool Add(long number)
    {
        if (number <= floor || !above.Add(number)) return false;
        if (above.Count > MostAbove) floor = above.Min();
        while (above.Remove(floor + 1)) floor++;
        above.Remove(floor);
        return true;
    }
}
