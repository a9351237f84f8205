using System;

namespace Wire;

/// <summary>What opening surprise boxes costs. The 3D part shows it, the server takes it.</summary>
public static class BoxPrice
{
    /// <summary>One card stands for an hour of waiting, and a free box comes every day.</summary>
    public const int HoursToWait = 24, Many = 10;

    /// <param name="free">Boxes that may be opened for nothing.</param>
    /// <param name="held">Cards that the person has.</param>
    /// <param name="hoursLeft">Until the next free box; nothing when no clock runs.</param>
    /// <param name="single">Cards for one box.</param>
    /// <param name="ten">Cards for ten at once.</param>
    /// <param name="isOrigin">Ten cost as much as ten single ones.</param>
    /// <returns>Cards to buy, and cards to pay with in all.</returns>
    public static (int ToBuy, int Needed) Cards(int boxes, ulong free, ulong held, double hoursLeft, uint single, uint ten, bool isOrigin = false)
    {
        if (free >= (ulong)boxes)
            return (0, 0);
        long all = boxes == Many && !isOrigin ? ten : boxes * (long)single;
        double waited = hoursLeft > 0 ? HoursToWait - Math.Min(hoursLeft, all) : 0;
        double needed = Math.Max(all - waited - free * (double)single, 0);
        return ((int)Math.Ceiling(Math.Max(needed - held, 0)), (int)Math.Ceiling(needed));
    }
}
