/*
 * Unpacks one 16-byte ASTC block into packed texels with red in the lowest byte. Decode handles
 * blocks of a single colour itself and hands the others to TryDecode, which reads the grid layout,
 * the colour formats, the colour values and the weights, in that order, since each step fixes
 * where the next one's bits lie. Colour values grow from the low end of the block and weights from
 * the high end. AstcNumbers unpacks both sequences, and Pair turns the values into end colours and
 * blends them for each texel. A block that breaks a rule comes out filled with Broken.
 */
using System;
using System.Buffers.Binary;

namespace Engine;

/// <summary>One block: up to four pairs of colours and a grid of weights between them.</summary>
readonly ref struct AstcBlock(ReadOnlySpan<byte> bytes, int width, int height)
{
    const uint Broken = 0xFFFF00FF;

    readonly UInt128 block = BinaryPrimitives.ReadUInt128LittleEndian(bytes);

    public void Decode(Span<uint> texels)
    {
        texels = texels[..(width * height)];
        int mode = Bits(0, 11);
        if ((mode & 0x1FF) == 0x1FC)
        {
            // One colour for all; bit 9 marks high range, which isn't supported.
            texels.Fill((mode & 0x200) != 0 ? Broken : (uint)(Bits(72, 8) | Bits(88, 8) << 8 | Bits(104, 8) << 16 | Bits(120, 8) << 24));
            return;
        }
        if (!TryDecode(mode, texels))
            texels.Fill(Broken);
    }

    int Bits(int at, int count) => (int)(uint)(block >> at) & ((1 << count) - 1);

    bool TryDecode(int mode, Span<uint> texels)
    {
        if (!ReadMode(mode, out int gridWidth, out int gridHeight, out int weightRange, out bool twoPlanes))
            return false;
        // Partitions run from 1 to 4; with two planes every grid point carries two weights.
        int planes = twoPlanes ? 2 : 1, weightCount = gridWidth * gridHeight * planes, partitions = Bits(11, 2) + 1;
        // More than 64 weights would overrun the buffer below, so the count becomes 0 bits, which
        // the next check refuses.
        int weightBits = weightCount > 64 ? 0 : AstcNumbers.BitCount(weightCount, weightRange);
        if (weightBits is < 24 or > 96 || gridWidth > width || gridHeight > height || twoPlanes && partitions == 4)
            return false;

        Span<int> formats = stackalloc int[4];
        // below is the first bit that no longer belongs to the colours; the weights fill what lies
        // above it. Mode, partition count and one format take 11 + 2 + 4 = 17 bits.
        int below = 128 - weightBits, start = 17;
        if (partitions == 1)
        {
            formats[0] = Bits(13, 4);
        }
        else
        {
            // With several partitions a 10-bit seed and 6 format bits follow the count: 13 + 10 +
            // 6 = 29.
            start = 29;
            int coded = Bits(23, 6);
            // Two zero bits at the bottom mean that all partitions share the format in the four
            // bits above.
            if ((coded & 3) == 0)
            {
                formats.Fill(coded >> 2);
            }
            else
            {
                // Separate formats need 2 + 3 * partitions bits in all. Six are read already, so
                // the rest, such as 2 for two partitions, sits right under the weights.
                int more = 3 * partitions - 4;
                below -= more;
                coded |= Bits(below, more) << 6;
                // The low two bits less 1 give a base class, to which each partition adds its own
                // bit; two more bits per partition choose within the class. Base bits 2, an added
                // 1 and choice 1 make (1 + 1) * 4 + 1 = 9.
                for (int p = 0; p < partitions; p++)
                    formats[p] = (coded & 3) - 1 + (coded >> 2 + p & 1) << 2 | coded >> 2 + partitions + 2 * p & 3;
            }
        }
        // Matches no channel, so with one plane all four use the first weight.
        int second = -1;
        if (twoPlanes)
        {
            below -= 2;
            second = Bits(below, 2);
        }

        // The upper two bits of a format set how many values it takes: format 1 takes 2, format 9
        // takes 6 and format 12 takes 8.
        int numbers = 0;
        for (int p = 0; p < partitions; p++)
            numbers += 2 * (formats[p] >> 2) + 2;
        // The range isn't stored: it is the finest one that fits. Six values in 31 bits get 32
        // levels (30 bits), because 40 levels would take 32. If even 6 levels don't fit, the index
        // falls below 4 and the block is refused.
        int colorRange = AstcNumbers.Ranges.Length - 1;
        while (colorRange >= 4 && AstcNumbers.BitCount(numbers, colorRange) > below - start)
            colorRange--;
        if (numbers > 18 || colorRange < 4)
            return false;

        Span<byte> values = stackalloc byte[18];
        AstcNumbers.Read(block, start, colorRange, values[..numbers], asWeights: false);
        Span<Pair> pairs = stackalloc Pair[4];
        // The step of at must stand before p++, as it needs the format just read.
        for (int p = 0, at = 0; p < partitions; at += 2 * (formats[p] >> 2) + 2, p++)
            if (!Pair.Read(formats[p], values[at..], out pairs[p]))
                return false;

        Span<byte> weights = stackalloc byte[64];
        // Weights are written from the top bit downwards, so they are read from bit 0 of the
        // mirrored block.
        AstcNumbers.Read(Reversed(block), 0, weightRange, weights[..weightCount], asWeights: true);
        int seed = Bits(13, 10);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int part = partitions == 1 ? 0 : Partition(seed, x, y, partitions, width * height < 31);
                int weight = WeightAt(x, y, weights, gridWidth, gridHeight, planes, 0);
                int other = twoPlanes ? WeightAt(x, y, weights, gridWidth, gridHeight, planes, 1) : weight;
                texels[y * width + x] = pairs[part].Between(weight, other, second);
            }
        return true;
    }

    /// <summary>
    /// Splits the mode into grid size, weight range and plane count; false for combinations without
    /// a meaning. Example: 0x53 has a = 2, b = 0 and quality 7, which gives a 4 by 4 grid and range
    /// 5, or 8 levels.
    /// </summary>
    static bool ReadMode(int mode, out int width, out int height, out int range, out bool twoPlanes)
    {
        int a = mode >> 5 & 3, b, quality = mode >> 4 & 1;
        bool fine = (mode & 0x200) != 0;
        twoPlanes = (mode & 0x400) != 0;
        (width, height, range) = (0, 0, 0);
        if ((mode & 3) != 0)
        {
            quality |= (mode & 3) << 1;
            b = mode >> 7 & 3;
            (width, height) = (mode >> 2 & 3) switch
            {
                0 => (b + 4, a + 2),
                1 => (b + 8, a + 2),
                2 => (a + 2, b + 8),
                _ => (mode & 0x100) != 0 ? ((b & 1) + 2, a + 2) : (a + 2, (b & 1) + 6),
            };
        }
        else
        {
            if ((mode >> 2 & 3) == 0)
                return false;
            quality |= (mode >> 2 & 3) << 1;
            switch (mode >> 7 & 3)
            {
                case 0:
                    (width, height) = (12, a + 2);
                    break;
                case 1:
                    (width, height) = (a + 2, 12);
                    break;
                case 2:
                    (width, height) = (a + 6, (mode >> 9 & 3) + 6);
                    // Bits 9 and 10 hold the height here, so they can't also be the two flags.
                    fine = twoPlanes = false;
                    break;
                default:
                    if (a > 1)
                        return false;
                    (width, height) = a == 0 ? (6, 10) : (10, 6);
                    break;
            }
        }
        range = quality - 2 + (fine ? 6 : 0);
        return quality >= 2;
    }

    /// <summary>
    /// Blends the four grid weights around a texel. Needs blocks at least 2 wide and high, or the
    /// divisions fail.
    /// </summary>
    int WeightAt(int x, int y, ReadOnlySpan<byte> weights, int gridWidth, int gridHeight, int planes, int plane)
    {
        // Position in the grid in sixteenths: the upper part is the cell, the low four bits the
        // fraction. In a block 8 wide with a grid 4 wide, x = 1 gives 146 * 3 + 32 >> 6 = 7, so
        // cell 0 and 7/16 of the way to the next.
        int gx = ((1024 + width / 2) / (width - 1) * x * (gridWidth - 1) + 32) >> 6;
        int gy = ((1024 + height / 2) / (height - 1) * y * (gridHeight - 1) + 32) >> 6;
        int at = (gx >> 4) + (gy >> 4) * gridWidth, fx = gx & 15, fy = gy & 15;
        int both = fx * fy + 8 >> 4;
        // The four factors add up to 16; the 8 rounds the final shift.
        int sum = Of(weights, at) * (16 - fx - fy + both) + 8;
        // Right on the last column or row the fraction is 0, and skipping the neighbour keeps the
        // index inside the grid.
        if (fx > 0)
            sum += Of(weights, at + 1) * (fx - both);
        if (fy > 0)
            sum += Of(weights, at + gridWidth) * (fy - both);
        if (both > 0)
            sum += Of(weights, at + gridWidth + 1) * both;
        return sum >> 4;

        // The weights of two planes alternate, so plane 1 sits at the odd places.
        int Of(ReadOnlySpan<byte> all, int i) => all[i * planes + plane];
    }

    static UInt128 Reversed(UInt128 value) => new(Reversed((ulong)value), Reversed((ulong)(value >> 64)));

    /// <summary>
    /// Swaps neighbouring bits, then pairs, then half bytes, and finally the bytes.
    /// </summary>
    static ulong Reversed(ulong v)
    {
        v = (v >> 1 & 0x5555555555555555) | (v & 0x5555555555555555) << 1;
        v = (v >> 2 & 0x3333333333333333) | (v & 0x3333333333333333) << 2;
        v = (v >> 4 & 0x0F0F0F0F0F0F0F0F) | (v & 0x0F0F0F0F0F0F0F0F) << 4;
        return BinaryPrimitives.ReverseEndianness(v);
    }

    // Which pair a texel belongs to: a fixed noise, the same in every decoder.
    static int Partition(int seed, int x, int y, int count, bool small)
    {
        if (small)
            (x, y) = (x * 2, y * 2);
        // Gives each partition count its own patterns for the same 10-bit seed.
        seed += (count - 1) * 1024;
        uint n = (uint)seed;
        n ^= n >> 15;
        n -= n << 17;
        n += n << 7;
        n += n << 4;
        n ^= n >> 5;
        n += n << 16;
        n ^= n >> 7;
        n ^= n >> 3;
        n ^= n << 6;
        n ^= n >> 17;
        int odd = (seed & 2) != 0 ? 4 : 5, even = count == 3 ? 6 : 5;
        var (first, second) = (seed & 1) != 0 ? (odd, even) : (even, odd);
        int Factor(int nibble)
        {
            int f = (int)(n >> 4 * nibble & 15);
            return f * f >> (nibble % 2 == 0 ? first : second);
        }
        int a = Factor(0) * x + Factor(1) * y + (int)(n >> 14) & 63;
        int b = Factor(2) * x + Factor(3) * y + (int)(n >> 10) & 63;
        // Unused partitions stay at 0 and, since ties go to the lower index, can't win: with two,
        // the result is 0 or 1.
        int c = count < 3 ? 0 : Factor(4) * x + Factor(5) * y + (int)(n >> 6) & 63;
        int d = count < 4 ? 0 : Factor(6) * x + Factor(7) * y + (int)(n >> 2) & 63;
        return a >= b && a >= c && a >= d ? 0 : b >= c && b >= d ? 1 : c >= d ? 2 : 3;
    }

    /// <summary>The two colours that weights blend.</summary>
    struct Pair
    {
        int r0, g0, b0, a0, r1, g1, b1, a1;

        public readonly uint Between(int weight, int other, int second) =>
            Blend(r0, r1, second == 0 ? other : weight)
            | Blend(g0, g1, second == 1 ? other : weight) << 8
            | Blend(b0, b1, second == 2 ? other : weight) << 16
            | Blend(a0, a1, second == 3 ? other : weight) << 24;

        /// <summary>
        /// Weight 0 gives from exactly and 64 gives to. Halfway between 0 and 255 comes out as 128.
        /// The result fits a byte only because both ends do.
        /// </summary>
        static uint Blend(int from, int to, int weight) => (uint)((from << 8 | 0x80) * (64 - weight) + (to << 8 | 0x80) * weight + 32 >> 14);

        /// <summary>
        /// Turns the values of one partition into two end colours; false for formats that aren't
        /// handled.
        /// </summary>
        public static bool Read(int format, ReadOnlySpan<byte> v, out Pair pair)
        {
            pair = default;
            switch (format)
            {
                case 0:
                    pair = Of(v[0], v[0], v[0], 255, v[1], v[1], v[1], 255);
                    return true;
                case 1:
                    int low = v[0] >> 2 | v[1] & 0xC0, high = Math.Min(low + (v[1] & 63), 255);
                    pair = Of(low, low, low, 255, high, high, high, 255);
                    return true;
                case 4:
                    pair = Of(v[0], v[0], v[0], v[2], v[1], v[1], v[1], v[3]);
                    return true;
                case 5:
                    var (l, dl) = Offset(v[0], v[1]);
                    var (t, dt) = Offset(v[2], v[3]);
                    pair = Of(l, l, l, t, l + dl, l + dl, l + dl, t + dt);
                    return true;
                case 6 or 10:
                    // The first colour is the second one scaled by v[3] / 256: 200 with a scale of
                    // 128 becomes 100.
                    pair = Of(v[0] * v[3] >> 8, v[1] * v[3] >> 8, v[2] * v[3] >> 8, format == 6 ? 255 : v[4], v[0], v[1], v[2], format == 6 ? 255 : v[5]);
                    return true;
                case 8 or 12:
                    var (from, to) = format == 8 ? (255, 255) : (v[6], v[7]);
                    // The order of the ends carries a flag: if the second sums to less, the ends
                    // are swapped, alpha included, and red and green are averaged with blue.
                    pair = v[1] + v[3] + v[5] >= v[0] + v[2] + v[4]
                        ? Of(v[0], v[2], v[4], from, v[1], v[3], v[5], to)
                        : Of(v[1] + v[5] >> 1, v[3] + v[5] >> 1, v[5], to, v[0] + v[4] >> 1, v[2] + v[4] >> 1, v[4], from);
                    return true;
                case 9 or 13:
                    var (r, dr) = Offset(v[0], v[1]);
                    var (g, dg) = Offset(v[2], v[3]);
                    var (b, db) = Offset(v[4], v[5]);
                    var (a, da) = format == 9 ? (255, 0) : Offset(v[6], v[7]);
                    // The same flag, read here from the sign of the summed offsets.
                    pair = dr + dg + db >= 0
                        ? Of(r, g, b, a, r + dr, g + dg, b + db, a + da)
                        : Of(r + dr + b + db >> 1, g + dg + b + db >> 1, b + db, a + da, r + b >> 1, g + b >> 1, b, a);
                    return true;
                default:
                    return false;
            }
        }

        /// <summary>
        /// The offset's top bit becomes the top bit of the base, and its next six are a signed
        /// number from -32 to 31. Value 100 with offset 254 gives base 50 + 128 = 178 and offset
        /// -1.
        /// </summary>
        static (int Base, int Offset) Offset(int value, int offset)
        {
            int b = value >> 1 | offset & 0x80, o = offset >> 1 & 63;
            return (b, (o & 32) != 0 ? o - 64 : o);
        }

        /// <summary>
        /// A base plus its offset can leave 0 to 255, so every channel is clamped before it is
        /// blended and packed.
        /// </summary>
        static Pair Of(int r0, int g0, int b0, int a0, int r1, int g1, int b1, int a1) => new()
        {
            r0 = Clamp(r0), g0 = Clamp(g0), b0 = Clamp(b0), a0 = Clamp(a0),
            r1 = Clamp(r1), g1 = Clamp(g1), b1 = Clamp(b1), a1 = Clamp(a1),
        };

        static int Clamp(int value) => Math.Clamp(value, 0, 255);
    }
}
