using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Threading.Tasks;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Rounds the steps at the edges of a picture as Hidden/Smooth does, for machines without a graphics card:
/// a shader there pays for every pixel, this only for those at edges.
/// </summary>
sealed unsafe class EdgeJob
{
    const int MostBands = 4;

    /// <summary>To wake other threads for them would take longer.</summary>
    const int FewPixels = 300_000;

    uint[] pixels = [];
    readonly Band[] bands = [.. Enumerable.Range(0, Math.Min(Environment.ProcessorCount, MostBands)).Select(static _ => new Band())];

    /// <param name="isFilled">Nothing in the picture is transparent but the places of text, which keep their colour. All are opaque afterwards.</param>
    public void Run(GL gl, GpuTarget source, GpuTarget target, bool isFilled)
    {
        int width = source.Width, height = source.Height;
        if (pixels.Length < width * height)
            pixels = new uint[width * height];
        source.BindForReading(gl);
        fixed (uint* p = pixels)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        Round(pixels, width, height, isFilled);
        target.Ensure(gl);
        target.Texture.Upload(gl, 0, 0, width, height, pixels);
        Trace.Follow(pixels, width, height);
    }

    /// <summary>Where something stands in the rounded pictures.</summary>
    public PictureTrace Trace { get; } = new();

    /// <param name="picture">Its colours as they are stored, with their alpha in them.</param>
    internal void Round(uint[] picture, int width, int height, bool isFilled)
    {
        fixed (uint* p = picture)
        {
            var first = p;
            if (width * height > FewPixels)
                Parallel.For(0, bands.Length, Round);
            else
                for (int i = 0; i < bands.Length; i++)
                    Round(i);

            void Round(int i) => bands[i].Round(first, width, height, height * i / bands.Length, height * (i + 1) / bands.Length, isFilled);
        }
        // Until here each band has read what lies beside it.
        foreach (var band in bands)
            foreach (var (at, color) in CollectionsMarshal.AsSpan(band.Rounded))
                picture[at] = color;
    }

    /// <summary>Some rows, which one core works on.</summary>
    sealed class Band
    {
        /// <summary>Of 255: what differs less has no edge.</summary>
        const int Step = 12;

        /// <summary>Places are counted in parts of a pixel.</summary>
        const int Parts = 16;

        /// <summary>As far along an edge colours are looked for.</summary>
        const int Farthest = 3 * Parts;

        const uint Opaque = 255u << 24;

        /// <summary>Vectors have so many places.</summary>
        const int Together = 8;

        /// <summary>What the left and the right one of two pixels give, by the place between them.</summary>
        static readonly Vector128<ushort>[] across = [.. Enumerable.Range(0, Parts).Select(static part => Vector128.Create(Vector64.Create((ushort)(Parts - part)), Vector64.Create((ushort)part)))];

        /// <summary>By alpha. Colours come with it in them, in linear light; mixed ones have it in what is stored.</summary>
        static readonly float[] share = [.. Enumerable.Range(0, 256).Select(static alpha => MathF.Pow(Math.Max(alpha, 1) / 255f, 1 / 2.2f - 1))];

        ushort[] below = [], here = [], above = [];
        uint* picture;
        int width;
        bool isFilled;

        public List<(int At, uint Color)> Rounded { get; } = [];

        public void Round(uint* picture, int width, int height, int from, int to, bool isFilled)
        {
            this.picture = picture;
            (this.width, this.isFilled) = (width, isFilled);
            Rounded.Clear();
            if (here.Length < width + Together)
                (below, here, above) = (new ushort[width + Together], new ushort[width + Together], new ushort[width + Together]);
            if (from > 0)
                Weigh(from - 1, below);
            Weigh(from, here);
            for (int y = from; y < to; y++)
            {
                if (y + 1 < height)
                    Weigh(y + 1, above);
                // Nothing lies beyond the outermost pixels: they stay as they are.
                if (y > 0 && y + 1 < height)
                    Round(y, Math.Min(Math.Min(y, height - 1 - y) * Parts - 1, Farthest));
                if (isFilled)
                    Cover(new(picture + y * width, width));
                (below, here, above) = (here, above, below);
            }
        }

        /// <summary>How much each pixel of a row stands out.</summary>
        void Weigh(int y, ushort[] into)
        {
            var row = new ReadOnlySpan<uint>(picture + y * width, width);
            uint alpha = isFilled ? 0 : 255u;
            int x = 0;
            for (; x + Together <= row.Length; x += Together)
                Vector128.Narrow(Weigh(Vector128.Create(row[x..]), alpha), Weigh(Vector128.Create(row[(x + 4)..]), alpha)).CopyTo(into, x);
            for (; x < row.Length; x++)
                into[x] = (ushort)((row[x] >> 8 & 255) + (row[x] >> 24 & alpha));
        }

        static Vector128<uint> Weigh(Vector128<uint> colors, uint alpha) => (colors >>> 8 & Vector128.Create(255u)) + (colors >>> 24 & Vector128.Create(alpha));

        static void Cover(Span<uint> row)
        {
            int x = 0;
            for (; x + 4 <= row.Length; x += 4)
                (Vector128.Create<uint>(row[x..]) | Vector128.Create(Opaque)).CopyTo(row[x..]);
            for (; x < row.Length; x++)
                row[x] |= Opaque;
        }

        /// <param name="room">So far it is to the picture's lower or upper end.</param>
        void Round(int y, int room)
        {
            var ways = stackalloc short[2 * Together];
            var limits = stackalloc ushort[2 * Together];
            for (int x = 1; x < width - 1; x += Together)
            {
                Vector128<ushort> a = Vector128.Create(above, x - 1), b = Vector128.Create(above, x + 1), c = Vector128.Create(below, x - 1), d = Vector128.Create(below, x + 1), m = Vector128.Create(here, x);
                var least = Vector128.Min(m, Vector128.Min(Vector128.Min(a, b), Vector128.Min(c, d)));
                var most = Vector128.Max(m, Vector128.Max(Vector128.Max(a, b), Vector128.Max(c, d)));
                uint edges = Vector128.GreaterThanOrEqual(most - least, Vector128.Create((ushort)Step)).ExtractMostSignificantBits();
                if (x + Together >= width)
                    edges &= (1u << width - 1 - x) - 1;
                if (edges == 0)
                    continue;
                least.Store(limits);
                most.Store(limits + Together);
                Vector256<float> right = Number(c + d - a - b), up = Number(a + c - b - d);
                var scale = Vector256.Create(Parts / 2f) / (Vector256.Min(Vector256.Abs(right), Vector256.Abs(up)) + Vector256.Max(Number(a + b + c + d) * 0.03f, Vector256.Create(2f)));
                var way = Vector256.Narrow(Vector256.ConvertToInt32Native(right * scale), Vector256.ConvertToInt32Native(up * scale));
                var places = Vector128.Create((short)x) + Vector128<short>.Indices;
                var free = Vector128.Min(Vector128.Min(places, Vector128.Create((short)(width - 1)) - places), Vector128.Create((short)(Farthest / Parts + 1))) * Parts - Vector128<short>.One;
                var end = Vector256.Create(Vector128.Min(free, Vector128.Create((short)Farthest)), Vector128.Create((short)room));
                Vector256.Max(Vector256.Min(way, end), -end).Store(ways);
                for (; edges != 0; edges &= edges - 1)
                {
                    int i = BitOperations.TrailingZeroCount(edges), at = y * width + x + i;
                    uint plain = picture[at], alpha = plain >> 24;
                    if (isFilled && alpha == 0)
                        continue;
                    uint color = Round(picture + at, ways[i], ways[i + Together], limits[i], limits[i + Together]);
                    if (isFilled)
                        color = (alpha < 255 ? Mix(plain, color, alpha) : color) | Opaque;
                    else if (color < Opaque)
                        color = Share(color);
                    Rounded.Add((at, color));
                }
            }
        }

        static Vector256<float> Number(Vector128<ushort> numbers) => Vector256.ConvertToSingle(Vector256.WidenLower(numbers.AsInt16().ToVector256Unsafe()));

        /// <summary>Mixes what lies along the edge, far and near; only the near, if the far belongs to something else.</summary>
        uint Round(uint* at, int right, int up, uint least, uint most)
        {
            const int Third = 21846;
            int nearRight = right * Third >> 16, nearUp = up * Third >> 16;
            var near = (Read(at, -nearRight, -nearUp) >>> 1) + (Read(at, nearRight, nearUp) >>> 1);
            var far = (near >>> 1) + (Read(at, -right, -up) >>> 2) + (Read(at, right, up) >>> 2);
            var both = Vector128.Create(near.GetLower(), far.GetLower()) + Vector128.Create(near.GetUpper(), far.GetUpper()) + Vector128.Create((ushort)128) >>> 8;
            ulong colors = Vector128.Narrow(both, both).AsUInt64().ToScalar();
            uint weight = (uint)(colors >> 40 & 255) + (isFilled ? 0 : (uint)(colors >> 56));
            return (uint)(colors >> (weight - least <= most - least ? 32 : 0));
        }

        /// <summary>Between four pixels, in 256ths; the two halves are to be added.</summary>
        Vector128<ushort> Read(uint* at, int x, int y)
        {
            at += (y >> 4) * width + (x >> 4);
            var part = across[x & Parts - 1];
            Vector128<ushort> low = Widen(at) * part, high = Widen(at + width) * part;
            return (low << 4) + (high - low) * (ushort)(y & Parts - 1);
        }

        static Vector128<ushort> Widen(uint* two) => Vector128.WidenLower(Vector128.CreateScalarUnsafe(*(ulong*)two).AsByte());

        static uint Mix(uint plain, uint rounded, uint part)
        {
            uint color = 0;
            for (int i = 0; i < 24; i += 8)
                color |= ((plain >> i & 255) * (255 - part) + (rounded >> i & 255) * part + 127) / 255 << i;
            return color;
        }

        static uint Share(uint color)
        {
            float part = share[color >> 24];
            uint shared = color & Opaque;
            for (int i = 0; i < 24; i += 8)
                shared |= Math.Min((uint)((color >> i & 255) * part + 0.5f), 255) << i;
            return shared;
        }
    }
}
