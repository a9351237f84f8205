using System;
using System.Collections.Generic;
using System.Numerics;

namespace Content.Squares;

/// <summary>
/// Where the meadow's paths, clearings, lanterns and flowers are. It repeats after <see cref="Size"/> in both directions, so that it has no end.
/// </summary>
static class MeadowPlan
{
    public const float Size = 24;

    const float PathHalf = .62f, Clearing = 2.15f, RowDepth = 6;

    /// <summary>Beside the paths, away from where people stand at first.</summary>
    public static readonly Vector2[] Lanterns = [new(3.1f, 2.9f), new(-3.2f, -2.6f), new(-8.2f, 8.6f), new(9.2f, -8.2f), new(-10.4f, -3.4f), new(8.4f, 10.2f)];

    static float Wave(float at, float turns, float phase) => MathF.Sin((at / Size * turns + phase) * MathF.Tau);

    /// <summary>How far from the paved ground; negative on it.</summary>
    public static float Paved(Vector2 p)
    {
        float along = MathF.Abs(Away(p.X - 1.9f * Wave(p.Y, 1, 0))) * .93f - PathHalf;
        float across = MathF.Abs(Away(p.Y - 1.5f * Wave(p.X, 1, .5f) - .5f * Wave(p.X, 2, 0))) * .9f - PathHalf;
        float d = Soft(along, across, .9f);
        d = Soft(d, Around(p, default) - Clearing, .8f);
        return Soft(d, Around(p, new(12, 12)) - 1.3f, .7f);
    }

    public static float Around(Vector2 p, Vector2 centre) => new Vector2(Away(p.X - centre.X), Away(p.Y - centre.Y)).Length();

    /// <summary>The nearer way, over the edge where the meadow begins anew.</summary>
    static float Away(float way) => way - Size * MathF.Round(way / Size);

    static float Soft(float a, float b, float round)
    {
        float h = MathF.Max(round - MathF.Abs(a - b), 0) / round;
        return MathF.Min(a, b) - h * h * round * .25f;
    }

    /// <summary>Soft hills from 0 to 1, as many as cells.</summary>
    public static float Noise(Vector2 p, int cells, int seed)
    {
        p *= cells / Size;
        var (x, y) = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y));
        float u = Smooth(p.X - x), v = Smooth(p.Y - y);
        return float.Lerp(float.Lerp(At(x, y), At(x + 1, y), u), float.Lerp(At(x, y + 1), At(x + 1, y + 1), u), v);

        float At(int i, int j) => Random(((i % cells) + cells) % cells, ((j % cells) + cells) % cells, seed);
        static float Smooth(float t) => t * t * (3 - 2 * t);
    }

    public static float Random(int x, int y, int seed)
    {
        uint h = (uint)(x * 374761393 + y * 668265263 + seed * 1442695041);
        h = (h ^ h >> 13) * 1274126177;
        return ((h ^ h >> 16) & 0xFFFFFF) / (float)0xFFFFFF;
    }

    /// <summary>Distance to the nearest and to the second of scattered points, for stones beside each other.</summary>
    public static (float Near, float Next, float Tone) Stones(Vector2 p, int cells)
    {
        p *= cells / Size;
        var (x, y) = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y));
        float near = 9, next = 9, tone = 0;
        for (int i = x - 1; i <= x + 1; i++)
            for (int j = y - 1; j <= y + 1; j++)
            {
                int a = (i % cells + cells) % cells, b = (j % cells + cells) % cells;
                float d = Vector2.Distance(p, new(i + .2f + .6f * Random(a, b, 1), j + .2f + .6f * Random(a, b, 2)));
                if (d < near)
                    (near, next, tone) = (d, near, Random(a, b, 3));
                else
                    next = MathF.Min(next, d);
            }
        return (near, next, tone);
    }

    /// <summary>How light the grass is that was painted here with a small brush, blade beside blade.</summary>
    public static float Blades(Vector2 p, int cells, int seed)
    {
        p *= cells / Size;
        var (x, y) = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y));
        float light = 0;
        for (int i = x - 1; i <= x + 1; i++)
            for (int j = y - 1; j <= y + 1; j++)
            {
                int a = (i % cells + cells) % cells, b = (j % cells + cells) % cells;
                var foot = new Vector2(i + Random(a, b, seed), j + Random(a, b, seed + 1));
                var way = new Vector2(Random(a, b, seed + 2) - .5f, 1.3f);
                float t = Math.Clamp(Vector2.Dot(p - foot, way) / way.LengthSquared(), 0, 1);
                float d = Vector2.Distance(p, foot + way * t) / (.11f * (1.1f - t));
                light = MathF.Max(light, Math.Clamp(1.4f - d, 0, 1) * (.35f + .65f * Random(a, b, seed + 3)));
            }
        return light;
    }

    /// <summary>People stand in rows at first. What is as high as a knee would hide their feet there.</summary>
    public static bool IsInRow(Vector2 at) => at.Y - RowDepth * MathF.Round(at.Y / RowDepth) is > -1.1f and < .5f;

    /// <summary>Anywhere before the shore, few of them.</summary>
    public static IEnumerable<(Vector2 At, float Turn, float Size, int Kind)> Scattered(int seed, int count)
    {
        var random = new Random(seed);
        for (int i = 0; i < count; i++)
            yield return (new Vector2(random.NextSingle() * Size, random.NextSingle() * (Size / 2 + 7)) - new Vector2(Size / 2), random.NextSingle() * MathF.Tau, .8f + .4f * random.NextSingle(), i);
    }

    /// <summary>How light planks are, side by side and of different lengths; 0 between them.</summary>
    public static float Planks(Vector2 p)
    {
        const int rows = 34;
        float at = p.Y / Size * rows, row = MathF.Floor(at);
        int own = (int)row % rows;
        float along = p.X / Size * 6 + Random(own, 0, 1), gap = MathF.Min(at - row, 1 - at + row) / rows * Size, end = MathF.Abs(along - MathF.Round(along)) / 6 * Size;
        float grain = .5f + .5f * MathF.Sin(p.Y * 46 + 2 * MathF.Sin(p.X * .9f + own));
        return MathF.Min(gap, end) < .022f ? 0 : .42f + .28f * Random(own, (int)MathF.Floor(along) % 6, 2) + .05f * grain;
    }

    /// <summary>Ripples that the wind has left in sand.</summary>
    public static float Ripples(Vector2 p)
    {
        float turns = MathF.Tau / Size;
        float wave = MathF.Sin(p.Y * turns * 16 + 1.4f * MathF.Sin(p.X * turns * 2) + .7f * MathF.Sin(p.X * turns * 5 + 1));
        return .45f + .25f * (Noise(p, 6, 3) - .5f) + .12f * MathF.Max(wave, 0) * Noise(p, 5, 8) + .06f * Noise(p, 90, 4);
    }

    /// <summary>Somewhere on the grass, rather in groups.</summary>
    public static IEnumerable<(Vector2 At, float Turn, float Size, int Kind)> Plants(int seed, int tries, float fromPath, float threshold)
    {
        var random = new Random(seed);
        for (int i = 0; i < tries; i++)
        {
            var at = new Vector2(random.NextSingle(), random.NextSingle()) * Size - new Vector2(Size / 2);
            float turn = random.NextSingle() * MathF.Tau, size = .75f + .5f * random.NextSingle();
            int kind = (int)(Noise(at, 8, seed) * 3 + random.NextSingle() * 2);
            if (Paved(at) > fromPath && Noise(at, 10, seed + 7) + .25f * random.NextSingle() > threshold)
                yield return (at, turn, size, kind);
        }
    }
}
