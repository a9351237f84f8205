/*
 * Measures how far each pixel centre lies from a glyph's outline. Draw first has Flatten turn the
 * path into straight edges, in pixels with y up, then works row by row. Every edge near a row
 * lowers the squared distances in nearest and may leave a crossing with the row's middle line; the
 * sorted crossings decide which pixels are inside. The buffers belong to the instance and are
 * reused, so it must not serve two calls at once; Own gives each thread one.
 */
using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Turns a glyph's outline into a field of distances to its edge: 128 on the edge, more inside.</summary>
sealed class GlyphField
{
    /// <summary>
    /// Runs from (X, Y) to (X + DX, Y + DY). Inverse is 1 over the squared length, which spares
    /// Draw's inner loop a division.
    /// </summary>
    struct Edge
    {
        public float X, Y, DX, DY, Inverse;
    }

    [ThreadStatic] static GlyphField own;

    public static GlyphField Own => own ??= new();

    Edge[] edges = new Edge[256];
    int count;
    readonly SKPoint[] points = new SKPoint[4];
    (float X, int Turn)[] crossings = new (float, int)[64];
    float[] nearest = [];

    /// <summary>
    /// Writes width x height bytes, the bottom row first. The outline is in units with y down; (x, y) of the result's lower left corner
    /// and the size of a unit place it.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Draw(SKPath path, float left, float bottom, float scale, int width, int height, float spread, bool evenOdd, Span<byte> into)
    {
        Flatten(path, left, bottom, scale);
        int lanes = Vector<float>.Count;
        // Rounded up to whole vectors: width 10 with 8 lanes gives 16.
        int padded = (width + lanes - 1) / lanes * lanes;
        if (nearest.Length < padded)
            nearest = new float[padded];
        Span<float> steps = stackalloc float[lanes];
        for (int i = 0; i < lanes; i++)
            steps[i] = i + 0.5f;
        var first = new Vector<float>(steps);
        // Start value for pixels that no edge comes near. Its root is spread + 1, beyond the
        // range, so they end as 0 or 255.
        float far = (spread + 1) * (spread + 1);
        var row = MemoryMarshal.Cast<float, Vector<float>>(nearest.AsSpan(0, padded));

        for (int y = 0; y < height; y++)
        {
            float cy = y + 0.5f;
            row.Fill(new Vector<float>(far));
            int hits = 0;
            for (int e = 0; e < count; e++)
            {
                ref var edge = ref edges[e];
                float end = edge.Y + edge.DY;
                if (Math.Min(edge.Y, end) > cy + spread || Math.Max(edge.Y, end) < cy - spread)
                    continue;
                // An end exactly on cy counts as below, so a corner between two rising edges is
                // counted once. A level edge never passes, which keeps DY from being zero in the
                // division.
                if (edge.Y <= cy != end <= cy)
                {
                    if (hits == crossings.Length)
                        Array.Resize(ref crossings, hits * 2);
                    crossings[hits++] = (edge.X + edge.DX * (cy - edge.Y) / edge.DY, edge.DY > 0 ? 1 : -1);
                }
                float lowest = Math.Min(edge.X, edge.X + edge.DX) - spread, highest = Math.Max(edge.X, edge.X + edge.DX) + spread;
                // Blocks of pixels within reach, to being exclusive. With 8 lanes, spread 4 and X
                // from 10 to 12 the reach is 6 to 16, so blocks 0 to 2.
                int from = Math.Clamp((int)lowest / lanes, 0, row.Length), to = Math.Clamp((int)highest / lanes + 1, 0, row.Length);
                var ry = new Vector<float>(cy - edge.Y);
                var dx = new Vector<float>(edge.DX);
                var dy = new Vector<float>(edge.DY);
                var inverse = new Vector<float>(edge.Inverse);
                for (int v = from; v < to; v++)
                {
                    var rx = first + new Vector<float>(v * lanes - edge.X);
                    // Where along the edge the nearest point lies, 0 to 1. Without the clamp the
                    // distance would be to an endless line.
                    var t = Vector.Min(Vector.Max((rx * dx + ry * dy) * inverse, Vector<float>.Zero), Vector<float>.One);
                    var ex = rx - dx * t;
                    var ey = ry - dy * t;
                    row[v] = Vector.Min(row[v], ex * ex + ey * ey);
                }
            }

            Array.Sort(crossings, 0, hits, Comparer);
            int next = 0, turns = 0;
            var line = into.Slice(y * width, width);
            for (int x = 0; x < width; x++)
            {
                while (next < hits && crossings[next].X <= x + 0.5f)
                    turns += crossings[next++].Turn;
                float distance = MathF.Sqrt(nearest[x]);
                // The sum of turns has the same parity as the number of crossings passed. Inside
                // two nested outlines of one direction it is 2: a hole with evenOdd, filled
                // without.
                if (evenOdd ? (turns & 1) == 0 : turns == 0)
                    distance = -distance;
                // With spread 4, distance 0 gives 128, 2 gives 191, 4 or more gives 255 and -4 or
                // less gives 0.
                line[x] = (byte)(Math.Clamp(0.5f + distance / (2 * spread), 0, 1) * 255 + 0.5f);
            }
        }
    }

    static readonly System.Collections.Generic.Comparer<(float X, int Turn)> Comparer =
        System.Collections.Generic.Comparer<(float X, int Turn)>.Create(static (a, b) => a.X.CompareTo(b.X));

    void Flatten(SKPath path, float left, float bottom, float scale)
    {
        count = 0;
        Vector2 Place(SKPoint p) => new(p.X * scale - left, -p.Y * scale - bottom);
        using var steps = path.CreateRawIterator();
        Vector2 at = default, start = default;
        while (steps.Next(points) is var verb && verb != SKPathVerb.Done)
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    // Closes an outline that was left open, as the turns only cancel out for
                    // closed ones. After Close both points are equal and Line adds nothing.
                    Line(at, start);
                    at = start = Place(points[0]);
                    break;
                case SKPathVerb.Line:
                {
                    var b = Place(points[1]);
                    Line(at, b);
                    at = b;
                    break;
                }
                case SKPathVerb.Quad or SKPathVerb.Conic:
                {
                    Vector2 a = at, b = Place(points[1]), c = Place(points[2]);
                    int pieces = Pieces(Vector2.Distance(a, b) + Vector2.Distance(b, c));
                    for (int i = 1; i <= pieces; i++)
                    {
                        float t = (float)i / pieces, u = 1 - t;
                        var p = a * (u * u) + b * (2 * u * t) + c * (t * t);
                        Line(at, p);
                        at = p;
                    }
                    break;
                }
                case SKPathVerb.Cubic:
                {
                    Vector2 a = at, b = Place(points[1]), c = Place(points[2]), d = Place(points[3]);
                    int pieces = Pieces(Vector2.Distance(a, b) + Vector2.Distance(b, c) + Vector2.Distance(c, d));
                    for (int i = 1; i <= pieces; i++)
                    {
                        float t = (float)i / pieces, u = 1 - t;
                        var p = a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
                        Line(at, p);
                        at = p;
                    }
                    break;
                }
                case SKPathVerb.Close:
                    Line(at, start);
                    at = start;
                    break;
            }
        }
        Line(at, start);
    }

    /// <summary>
    /// Grows with the length of the control lines in pixels: 10 gives 5 pieces, 42 or more gives
    /// 16.
    /// </summary>
    static int Pieces(float length) => Math.Clamp((int)(length / 3) + 2, 2, 16);

    void Line(Vector2 a, Vector2 b)
    {
        var d = b - a;
        float square = d.LengthSquared();
        // A zero length would make Inverse infinite and the distances NaN.
        if (square < 1e-8f)
            return;
        if (count == edges.Length)
            Array.Resize(ref edges, count * 2);
        edges[count++] = new() { X = a.X, Y = a.Y, DX = d.X, DY = d.Y, Inverse = 1 / square };
    }
}
