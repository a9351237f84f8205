/*
 * Lays a curve through the given points and finds places on it by distance. The constructor
 * samples each segment and sums the distances between samples; At searches those sums and goes
 * straight between the two neighbours, which makes the speed even.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A Catmull-Rom curve through points, walked at even speed.</summary>
public sealed class SmoothPath
{
    const int SamplesPerSegment = 10;

    readonly Vector3[] samples;
    readonly float[] lengths;

    public SmoothPath(ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0)
            throw new ArgumentException("a path needs a point", nameof(points));
        int segments = points.Length - 1;
        samples = new Vector3[segments * SamplesPerSegment + 1];
        lengths = new float[samples.Length];
        samples[0] = points[0];
        for (int i = 0; i < segments; i++)
        {
            Vector3 b = points[i], c = points[i + 1];
            // The ends lack an outer neighbour, so one is mirrored: b = 0 and c = 1 give a = -1.
            // Two points alone thus make a straight line.
            var a = i > 0 ? points[i - 1] : 2 * b - c;
            var d = i + 2 < points.Length ? points[i + 2] : 2 * c - b;
            for (int k = 1; k <= SamplesPerSegment; k++)
            {
                float t = k / (float)SamplesPerSegment;
                samples[i * SamplesPerSegment + k] =
                    0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
            }
        }
        for (int i = 1; i < samples.Length; i++)
            lengths[i] = lengths[i - 1] + Vector3.Distance(samples[i - 1], samples[i]);
    }

    public float Length => lengths[^1];

    /// <summary>0 at the first point, 1 at the last; beyond them it goes on straight.</summary>
    public Vector3 At(float way)
    {
        // With a single sample the clamp below would get a minimum above its maximum and throw.
        if (samples.Length == 1)
            return samples[0];
        float wanted = way * Length;
        int at = Array.BinarySearch(lengths, wanted);
        if (at < 0)
            at = ~at;
        // With lengths 0, 2, 6 and 3 wanted, at is 2 and the share (3 - 2) / 4 = 0.25. Clamping
        // keeps a stretch to extend when way is outside 0 to 1.
        at = Math.Clamp(at, 1, samples.Length - 1);
        float step = lengths[at] - lengths[at - 1];
        // Repeated points give stretches of no length, which can't be divided by.
        return step <= 0 ? samples[at] : samples[at - 1] + (samples[at] - samples[at - 1]) * ((wanted - lengths[at - 1]) / step);
    }
}
