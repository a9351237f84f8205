/*
 * Meets the ray with the sphere by a quadratic in HitSphere, which CapsuleCollider shares, and Hit
 * then picks the nearer root that isn't behind the origin.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>On an unevenly scaled object it becomes an ellipsoid.</summary>
public sealed class SphereCollider : Collider
{
    public Vector3 Center;
    public float Radius = 0.5f;

    public override Bounds LocalBounds => new(Center, new(MathF.Abs(Radius) * 2));

    protected override bool Hit(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        normal = default;
        if (!HitSphere(origin - Center, direction, Radius, out distance, out float far))
            return false;
        // From inside, the near root lies behind the origin, so the exit counts.
        if (distance < 0)
            distance = far;
        normal = origin + direction * distance - Center;
        return distance >= 0 && distance <= length;
    }

    /// <summary>
    /// Roots in lengths of the direction, near at most far; either may be negative. Origin (0, 0,
    /// -3), direction (0, 0, 1) and radius 1 give a 1, b -3, c 8, so 2 and 4.
    /// </summary>
    internal static bool HitSphere(Vector3 origin, Vector3 direction, float radius, out float near, out float far)
    {
        float a = direction.LengthSquared(), b = Vector3.Dot(origin, direction), c = origin.LengthSquared() - radius * radius;
        float under = b * b - a * c;
        near = far = 0;
        if (under < 0 || a == 0)
            return false;
        float root = MathF.Sqrt(under);
        (near, far) = ((-b - root) / a, (-b + root) / a);
        return true;
    }
}
