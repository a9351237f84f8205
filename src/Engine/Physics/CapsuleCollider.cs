/*
 * Tests the ray against an endless cylinder and two spheres, and takes the smallest distance that
 * isn't negative and lies on the capsule's surface. Side and End share best, and each accepts a
 * root only in its own stretch of the axis. SphereCollider.HitSphere solves all three.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A cylinder with round ends along one axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 Center;
    public float Radius = 0.5f;

    /// <summary>From end to end, the round parts included.</summary>
    public float Height = 2;

    /// <summary>0 along x, 1 along y, 2 along z.</summary>
    public int Axis = 1;

    public override Bounds LocalBounds
    {
        get
        {
            var size = new Vector3(MathF.Abs(Radius) * 2);
            size[Axis] = MathF.Max(size[Axis], Height);
            return new(Center, size);
        }
    }

    protected override bool Hit(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        // Half of the straight part: Height 2 and Radius 0.5 give 0.5. A Height below the diameter
        // gives 0, which leaves a sphere.
        float best = float.PositiveInfinity, half = MathF.Max(Height / 2 - Radius, 0);
        origin -= Center;
        var along = new Vector3();
        along[Axis] = 1;

        // Without the axis component the cylinder becomes a circle, while distances stay those of
        // the full ray. A ray along the axis leaves d zero, so HitSphere fails and only the ends
        // count.
        Vector3 o = origin, d = direction;
        o[Axis] = d[Axis] = 0;
        if (SphereCollider.HitSphere(o, d, Radius, out float a, out float b))
        {
            Side(a);
            Side(b);
        }
        for (int end = -1; end <= 1; end += 2)
            if (SphereCollider.HitSphere(origin - along * (half * end), direction, Radius, out a, out b))
            {
                End(a, end);
                End(b, end);
            }
        distance = best;
        var at = origin + direction * best;
        // Leaves the vector from the nearest point of the middle line; Collider.Raycast normalises
        // it.
        at[Axis] -= Math.Clamp(at[Axis], -half, half);
        normal = at;
        return best <= length && float.IsFinite(best);

        void Side(float t)
        {
            if (t >= 0 && t < best && MathF.Abs(origin[Axis] + direction[Axis] * t) <= half)
                best = t;
        }

        void End(float t, int end)
        {
            if (t >= 0 && t < best && (origin[Axis] + direction[Axis] * t) * end >= half)
                best = t;
        }
    }
}
