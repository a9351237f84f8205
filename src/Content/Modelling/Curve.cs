/*
 * Interpolates along lines of points: a Catmull-Rom spline through keys, and even spacing by arc
 * length around a closed loop.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Content.Modelling;

public static class Curve
{
    /// <summary>The smooth curve through the keys; whole numbers of <paramref name="t"/> hit them.</summary>
    public static Vector4 Through(IReadOnlyList<Vector4> keys, float t)
    {
        // The segment stops at last - 1, so with four keys t = 3 is the end of segment 2 rather
        // than a start with nothing after it.
        int last = keys.Count - 1, i = Math.Clamp((int)t, 0, Math.Max(last - 1, 0));
        t = Math.Clamp(t - i, 0, 1);
        var b = keys[i];
        var c = keys[Math.Min(i + 1, last)];
        // At either end the missing neighbour is the inner key mirrored through the end key.
        var a = i > 0 ? keys[i - 1] : b + b - c;
        var d = i + 2 <= last ? keys[i + 2] : c + c - b;
        return .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }

    /// <summary>Points at even distances along a closed line.</summary>
    public static Vector3[] Resample(IReadOnlyList<Vector3> loop, int count)
    {
        var lengths = new float[loop.Count + 1];
        for (int i = 0; i < loop.Count; i++)
            lengths[i + 1] = lengths[i] + (loop[(i + 1) % loop.Count] - loop[i]).Length();
        var result = new Vector3[count];
        for (int i = 0, at = 0; i < count; i++)
        {
            float want = lengths[^1] * i / count;
            // The wanted length only grows, so the search carries on from the previous segment.
            while (at < loop.Count - 1 && lengths[at + 1] < want)
                at++;
            float t = (want - lengths[at]) / MathF.Max(lengths[at + 1] - lengths[at], 1e-9f);
            result[i] = Vector3.Lerp(loop[at], loop[(at + 1) % loop.Count], t);
        }
        return result;
    }
}
