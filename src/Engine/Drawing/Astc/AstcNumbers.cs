/*
 * Unpacks the number sequences that AstcBlock finds in a block, both colour values and weights.
 * Callers use BitCount to learn how long a sequence is, then Read splits it into groups, rebuilds
 * each raw value from its plain bits and its digit, and looks up the final value. The lookup
 * tables are filled once by the static constructor through Color and Weight, so reading does no
 * scaling of its own.
 */
using System;

namespace Engine;

/// <summary>Small numbers that share bits: a few plain bits each, and five base-3 or three base-5 digits packed together.</summary>
static class AstcNumbers
{
    /// <summary>How many values a number can have, from the coarsest range to the finest.</summary>
    public static readonly (int Levels, int Bits, bool Trits, bool Quints)[] Ranges =
    [
        (2, 1, false, false), (3, 0, true, false), (4, 2, false, false), (5, 0, false, true), (6, 1, true, false), (8, 3, false, false),
        (10, 1, false, true), (12, 2, true, false), (16, 4, false, false), (20, 2, false, true), (24, 3, true, false), (32, 5, false, false),
        (40, 3, false, true), (48, 4, true, false), (64, 6, false, false), (80, 4, false, true), (96, 5, true, false), (128, 7, false, false),
        (160, 5, false, true), (192, 6, true, false), (256, 8, false, false),
    ];

    /// <summary>
    /// Must stay below Ranges, whose length it needs: static fields are set in the order they are
    /// written. Weights use only the first 12 ranges, up to 32 levels.
    /// </summary>
    static readonly byte[][] colors = new byte[Ranges.Length][], weights = new byte[12][];

    static AstcNumbers()
    {
        for (int r = 0; r < Ranges.Length; r++)
        {
            colors[r] = new byte[Ranges[r].Levels];
            for (int v = 0; v < colors[r].Length; v++)
                colors[r][v] = (byte)Color(r, v);
            if (r >= weights.Length)
                continue;
            weights[r] = new byte[Ranges[r].Levels];
            for (int v = 0; v < weights[r].Length; v++)
                weights[r][v] = (byte)Weight(r, v);
        }
    }

    /// <summary>
    /// Five base-3 digits take 8 bits and three base-5 digits take 7, and a partial group is
    /// rounded up: four values of 3 levels take (32 + 4) / 5 = 7 bits.
    /// </summary>
    public static int BitCount(int count, int range)
    {
        var (_, bits, trits, quints) = Ranges[range];
        return count * bits + (trits ? (8 * count + 4) / 5 : quints ? (7 * count + 2) / 3 : 0);
    }

    /// <summary>Colours become 0 to 255, weights 0 to 64.</summary>
    public static void Read(UInt128 block, int start, int range, Span<byte> values, bool asWeights)
    {
        var (_, bits, trits, quints) = Ranges[range];
        var table = asWeights ? weights[range] : colors[range];
        // What lies behind the sequence belongs to others and counts as 0.
        int length = BitCount(values.Length, range);
        var source = (block >> start) & ((UInt128.One << length) - 1);
        int at = 0;
        int Take(int count)
        {
            // A 128-bit shift wraps its count, so a position of 128 or more would read from the
            // start again.
            int taken = at < 128 ? (int)(uint)(source >> at) & ((1 << count) - 1) : 0;
            at += count;
            return taken;
        }
        Span<int> low = stackalloc int[5], digits = stackalloc int[5];
        for (int i = 0; i < values.Length;)
        {
            int group = trits ? 5 : quints ? 3 : 1;
            // The 8 digit bits are spread between the plain bits in pieces of 2, 2, 1, 2 and 1.
            // The order of these calls is the layout.
            if (trits)
            {
                low[0] = Take(bits);
                int packed = Take(2);
                low[1] = Take(bits);
                packed |= Take(2) << 2;
                low[2] = Take(bits);
                packed |= Take(1) << 4;
                low[3] = Take(bits);
                packed |= Take(2) << 5;
                low[4] = Take(bits);
                packed |= Take(1) << 7;
                Trits(packed, digits);
            }
            else if (quints)
            {
                // Here the 7 digit bits come in pieces of 3, 2 and 2.
                low[0] = Take(bits);
                int packed = Take(3);
                low[1] = Take(bits);
                packed |= Take(2) << 3;
                low[2] = Take(bits);
                packed |= Take(2) << 5;
                Quints(packed, digits);
            }
            else
            {
                low[0] = Take(bits);
                digits[0] = 0;
            }
            // The last group may be cut short; its surplus digits are dropped. The digit stands
            // above the plain bits in the table index.
            for (int k = 0; k < group && i < values.Length; k++, i++)
                values[i] = table[digits[k] << bits | low[k]];
        }
    }

    /// <summary>
    /// Splits 8 bits into five digits from 0 to 2. A plain split would waste codes, so certain bit
    /// patterns stand for digits that are 2. For 28 the middle three bits are all set: d[4] and
    /// d[3] are 2 and the rest 0.
    /// </summary>
    static void Trits(int t, Span<int> d)
    {
        int c;
        if ((t >> 2 & 7) == 7)
        {
            c = t >> 5 << 2 | t & 3;
            d[4] = d[3] = 2;
        }
        else
        {
            c = t & 31;
            (d[4], d[3]) = (t >> 5 & 3) == 3 ? (2, t >> 7) : (t >> 7, t >> 5 & 3);
        }
        if ((c & 3) == 3)
            (d[2], d[1], d[0]) = (2, c >> 4, (c >> 3 & 1) << 1 | c >> 2 & ~(c >> 3) & 1);
        else if ((c >> 2 & 3) == 3)
            (d[2], d[1], d[0]) = (2, 2, c & 3);
        else
            (d[2], d[1], d[0]) = (c >> 4, c >> 2 & 3, (c >> 1 & 1) << 1 | c & ~(c >> 1) & 1);
    }

    /// <summary>
    /// Splits 7 bits into three digits from 0 to 4, again with marked patterns for the 4s: 6 gives
    /// d[0] = d[1] = 4 and d[2] = 0, while 7 gives 4 for all three.
    /// </summary>
    static void Quints(int q, Span<int> d)
    {
        if ((q >> 1 & 3) == 3 && q >> 5 == 0)
        {
            int free = ~q & 1;
            (d[2], d[1], d[0]) = ((q & 1) << 2 | (q >> 4 & free) << 1 | q >> 3 & free, 4, 4);
            return;
        }
        int c;
        if ((q >> 1 & 3) == 3)
            (d[2], c) = (4, (q >> 3 & 3) << 3 | (~(q >> 5) & 3) << 1 | q & 1);
        else
            (d[2], c) = (q >> 5, q & 31);
        (d[1], d[0]) = (c & 7) == 5 ? (4, c >> 3) : (c >> 3, c & 7);
    }

    /// <summary>
    /// Spreads a raw value over 0 to 255. The results don't rise with the raw value.
    /// </summary>
    static int Color(int range, int value)
    {
        var (_, bits, trits, quints) = Ranges[range];
        if (!trits && !quints)
            return Repeat(value, bits, 8);
        int digit = value >> bits, low = value & ((1 << bits) - 1);
        // Coarser ranges than 6 levels never carry colours.
        if (bits == 0)
            return 0;
        int x = low >> 1;
        var (b, c) = (bits, trits) switch
        {
            (1, true) => (0, 204),
            (1, false) => (0, 113),
            (2, true) => (x * 0b100010110, 93),
            (2, false) => (x * 0b100001100, 54),
            (3, true) => (x << 7 | x << 2 | x, 44),
            (3, false) => (x << 7 | x << 1 | x >> 1, 26),
            (4, true) => (x << 6 | x, 22),
            (4, false) => (x << 6 | x >> 1, 13),
            (5, true) => (x << 5 | x >> 2, 11),
            (5, false) => (x << 5 | x >> 3, 6),
            _ => (x << 4 | x >> 4, 5),
        };
        // The lowest bit mirrors the result: with 6 levels, raw 4 gives 408 >> 2 = 102, and raw 5
        // gives 128 + (408 ^ 511 >> 2), which is 153 or 255 - 102.
        int a = (low & 1) * 0x1FF;
        int t = digit * c + b ^ a;
        return a & 0x80 | t >> 2;
    }

    /// <summary>
    /// Spreads a raw value over 0 to 63 first, then widens it to 64.
    /// </summary>
    static int Weight(int range, int value)
    {
        var (levels, bits, trits, quints) = Ranges[range];
        int weight;
        if (!trits && !quints)
        {
            weight = Repeat(value, bits, 6);
        }
        else if (bits == 0)
        {
            // With the last step below, 3 levels become 0, 32, 64 and 5 levels become 0, 16, 32,
            // 48, 64.
            weight = levels == 3 ? value * 63 / 2 + (value == 1 ? 1 : 0) : new[] { 0, 16, 32, 47, 63 }[value];
        }
        else
        {
            int digit = value >> bits, low = value & ((1 << bits) - 1), x = low >> 1;
            var (b, c) = (bits, trits) switch
            {
                (1, true) => (0, 50),
                (1, false) => (0, 28),
                (2, true) => (x * 0b1000101, 23),
                (2, false) => (x * 0b1000010, 13),
                _ => (x << 5 | x, 11),
            };
            int a = (low & 1) * 0x7F;
            weight = a & 0x20 | (digit * c + b ^ a) >> 2;
        }
        // Leaves a gap at 33 so that the top is 64, the weight at which a blend reaches its second
        // colour in full.
        return weight > 32 ? weight + 1 : weight;
    }

    /// <summary>
    /// Fills the width by repeating the bits from the top: 101 in 8 bits becomes 10110110, or 182.
    /// Needs at least 1 bit, or the loop would never end.
    /// </summary>
    static int Repeat(int value, int bits, int width)
    {
        int result = 0;
        for (int at = width - bits; at > -bits; at -= bits)
            result |= at >= 0 ? value << at : value >> -at;
        return result;
    }
}
