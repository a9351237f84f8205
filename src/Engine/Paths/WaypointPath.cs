using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A smooth way through points. It goes along with its object. Places on it are told in waypoints (1.5 is half-way between
/// the second and the third) or in units of length from its beginning.
/// </summary>
public sealed class WaypointPath : Component
{
    const int Samples = 16;

    /// <summary>The last point leads back to the first.</summary>
    [Authored] bool looped;

    /// <summary>In the object's own space.</summary>
    [Authored] Vector3[] waypoints = [];

    Vector3[] tangents;
    float[] spans, lengths;

    public bool Looped
    {
        get => looped;
        set
        {
            looped = value;
            tangents = null;
        }
    }

    /// <summary>In the object's own space. Set them anew to change some.</summary>
    public Vector3[] Waypoints
    {
        get => waypoints;
        set
        {
            waypoints = value ?? [];
            tangents = null;
        }
    }

    public int Count => waypoints.Length;

    /// <summary>In units of the object's own space.</summary>
    public float Length
    {
        get
        {
            Measure();
            return lengths[^1];
        }
    }

    int Segments => Count < 2 ? 0 : looped ? Count : Count - 1;

    /// <summary>A place in the world. Loops take any number, open paths end at their ends.</summary>
    public Vector3 PointAt(float waypoint) => Transform.ToWorldPoint(Evaluate(Whole(waypoint, Segments), out _));

    /// <summary>The way that it leads there, of length 1; zero where it leads nowhere.</summary>
    public Vector3 DirectionAt(float waypoint)
    {
        Evaluate(Whole(waypoint, Segments), out var way);
        way = Transform.ToWorldPoint(way) - Transform.Position;
        return way.LengthSquared() < 1e-12f ? default : Vector3.Normalize(way);
    }

    /// <summary>The distance that lies on the path: round a loop, between an open path's ends.</summary>
    public float Clamp(float distance) => Whole(distance, Length);

    /// <summary>The waypoint number of a distance from the beginning.</summary>
    public float WaypointAt(float distance)
    {
        distance = Clamp(distance);
        int at = Array.BinarySearch(lengths, distance);
        if (at >= 0)
            return at / (float)Samples;
        at = Math.Clamp(~at, 1, lengths.Length - 1);
        return (at - 1 + (distance - lengths[at - 1]) / (lengths[at] - lengths[at - 1])) / Samples;
    }

    float Whole(float value, float end)
    {
        if (!looped)
            return Math.Clamp(value, 0, end);
        if (end <= 0 || !float.IsFinite(value))
            return 0;
        value %= end;
        return value < 0 ? value + end : value;
    }

    Vector3 Evaluate(float at, out Vector3 way)
    {
        Measure();
        way = default;
        if (Segments == 0)
            return Count == 0 ? default : waypoints[0];
        int i = Math.Min((int)at, Segments - 1), j = (i + 1) % Count;
        float t = at - i, s = 1 - t;
        Vector3 a = waypoints[i], b = waypoints[j], u = tangents[i] * spans[i], v = tangents[j] * spans[i];
        way = 6 * t * s * (b - a) + s * (1 - 3 * t) * u + t * (3 * t - 2) * v;
        return (1 + 2 * t) * s * s * a + t * t * (3 - 2 * t) * b + t * s * s * u - t * t * s * v;
    }

    void Measure()
    {
        if (tangents != null)
            return;
        tangents = new Vector3[Count];
        spans = new float[Segments];
        for (int i = 0; i < spans.Length; i++)
            spans[i] = MathF.Max(Vector3.Distance(waypoints[i], waypoints[(i + 1) % Count]), 1e-4f);
        // A curve that bends evenly through all points; each round halves what is missing.
        for (int round = 0; Segments > 0 && round < 30; round++)
            for (int i = 0; i < Count; i++)
            {
                int before = (i + Count - 1) % Count, after = (i + 1) % Count;
                if (!looped && i == 0)
                {
                    tangents[i] = (3 * Slope(0) - tangents[1]) / 2;
                }
                else if (!looped && i == Count - 1)
                {
                    tangents[i] = (3 * Slope(before) - tangents[before]) / 2;
                }
                else
                {
                    float p = spans[before], q = spans[i];
                    tangents[i] = (3 * (q * Slope(before) + p * Slope(i)) - q * tangents[before] - p * tangents[after]) / (2 * (p + q));
                }
            }
        lengths = new float[Segments * Samples + 1];
        var last = Count == 0 ? default : waypoints[0];
        for (int i = 1; i < lengths.Length; i++)
        {
            var next = Evaluate(i / (float)Samples, out _);
            lengths[i] = lengths[i - 1] + Vector3.Distance(last, next);
            last = next;
        }
    }

    Vector3 Slope(int segment) => (waypoints[(segment + 1) % Count] - waypoints[segment]) / spans[segment];
}
