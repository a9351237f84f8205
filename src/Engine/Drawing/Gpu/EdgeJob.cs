using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>
/// Rounds the steps at the edges of a picture as Hidden/Smooth does, for machines without a graphics card:
/// a shader there pays for every pixel, this only for those at edges.
/// </summary>
sealed unsafe class EdgeJob
{
    /// <summary>Of 255: what differs less has no edge.</summary>
    const int Step = 12;

    const float Farthest = 6;

    /// <summary>By alpha. Colours come with it in them, in linear light; mixed ones have it in what is stored.</summary>
    static readonly float[] share = [.. Enumerable.Range(0, 256).Select(static alpha => MathF.Pow(Math.Max(alpha, 1) / 255f, 1 / 2.2f - 1))];

    uint[] pixels = [];
    ushort[] below = [], here = [], above = [];
    readonly List<(int At, uint Color)> rounded = [];

    public void Run(GL gl, GpuTarget source, GpuTarget target)
    {
        int width = source.Width, height = source.Height;
        if (pixels.Length < width * height)
            pixels = new uint[width * height];
        var picture = pixels.AsSpan(0, width * height);
        source.BindForReading(gl);
        fixed (uint* p = picture)
            gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        Round(picture, width);
        target.Ensure(gl);
        target.Texture.Upload(gl, 0, 0, width, height, picture);
    }

    /// <param name="picture">Its colours as they are stored, with their alpha in them.</param>
    internal void Round(Span<uint> picture, int width)
    {
        int height = picture.Length / width, room = (width + 7) / 8 * 8 + 2;
        if (here.Length < room)
            (below, here, above) = (new ushort[room], new ushort[room], new ushort[room]);
        rounded.Clear();
        Weigh(picture[..width], here);
        here.CopyTo(below, 0);
        for (int y = 0; y < height; y++)
        {
            Weigh(picture.Slice(Math.Min(y + 1, height - 1) * width, width), above);
            for (int x = 0; x < width; x += 8)
            {
                Vector128<ushort> a = Vector128.Create(above, x), b = Vector128.Create(above, x + 2), c = Vector128.Create(below, x), d = Vector128.Create(below, x + 2), m = Vector128.Create(here, x + 1);
                var least = Vector128.Min(m, Vector128.Min(Vector128.Min(a, b), Vector128.Min(c, d)));
                var most = Vector128.Max(m, Vector128.Max(Vector128.Max(a, b), Vector128.Max(c, d)));
                uint edges = Vector128.GreaterThanOrEqual(most - least, Vector128.Create((ushort)Step)).ExtractMostSignificantBits();
                for (; edges != 0; edges &= edges - 1)
                {
                    int at = x + BitOperations.TrailingZeroCount(edges);
                    if (at < width)
                        rounded.Add((y * width + at, Round(picture, width, height, at, y)));
                }
            }
            (below, here, above) = (here, above, below);
        }
        foreach (var (at, color) in CollectionsMarshal.AsSpan(rounded))
            picture[at] = color;
    }

    /// <summary>How much each pixel of a row stands out; the first and last one twice.</summary>
    static void Weigh(ReadOnlySpan<uint> row, ushort[] into)
    {
        int x = 0;
        for (; x + 8 <= row.Length; x += 8)
            Vector128.Narrow(Weigh(Vector128.Create(row[x..])), Weigh(Vector128.Create(row[(x + 4)..]))).CopyTo(into, x + 1);
        for (; x < row.Length; x++)
            into[x + 1] = (ushort)((row[x] >> 8 & 255) + (row[x] >> 24));
        into[0] = into[1];
        into[row.Length + 1] = into[row.Length];
    }

    static Vector128<uint> Weigh(Vector128<uint> colors) => (colors >>> 8 & Vector128.Create(255u)) + (colors >>> 24);

    uint Round(ReadOnlySpan<uint> picture, int width, int height, int x, int y)
    {
        float a = above[x], b = above[x + 2], c = below[x], d = below[x + 2], m = here[x + 1];
        float least = MathF.Min(m, MathF.Min(MathF.Min(a, b), MathF.Min(c, d))), most = MathF.Max(m, MathF.Max(MathF.Max(a, b), MathF.Max(c, d)));
        var along = new Vector2(c + d - a - b, a + c - b - d);
        along /= MathF.Min(MathF.Abs(along.X), MathF.Abs(along.Y)) + MathF.Max((a + b + c + d) * 0.03f, 2);
        along = Vector2.Clamp(along, new(-Farthest), new(Farthest));
        var place = new Vector2(x, y);
        var near = (Read(picture, width, height, place - along / 6) + Read(picture, width, height, place + along / 6)) / 2;
        var far = near / 2 + (Read(picture, width, height, place - along / 2) + Read(picture, width, height, place + along / 2)) / 4;
        var mixed = Mixed(far);
        float weight = mixed.Y + mixed.W;
        return Pack(weight < least || weight > most ? Mixed(near) : mixed);
    }

    /// <summary>Between four pixels.</summary>
    static Vector4 Read(ReadOnlySpan<uint> picture, int width, int height, Vector2 at)
    {
        at = Vector2.Clamp(at, default, new(width - 1, height - 1));
        int x = (int)at.X, y = (int)at.Y, first = y * width + x, right = x + 1 < width ? 1 : 0, up = y + 1 < height ? width : 0;
        float partX = at.X - x, partY = at.Y - y;
        return Vector4.Lerp(
            Vector4.Lerp(Unpack(picture[first]), Unpack(picture[first + right]), partX),
            Vector4.Lerp(Unpack(picture[first + up]), Unpack(picture[first + up + right]), partX), partY);
    }

    static Vector4 Mixed(Vector4 c)
    {
        float part = share[(int)(c.W + 0.5f)];
        return c * new Vector4(part, part, part, 1);
    }

    static Vector4 Unpack(uint color) => Vector128.ConvertToSingle(Vector128.WidenLower(Vector128.WidenLower(Vector128.CreateScalarUnsafe(color).AsByte())).AsInt32()).AsVector4();

    static uint Pack(Vector4 color)
    {
        var whole = Vector128.ConvertToInt32(color.AsVector128() + Vector128.Create(0.5f)).AsUInt32();
        return whole[0] | whole[1] << 8 | whole[2] << 16 | whole[3] << 24;
    }
}
