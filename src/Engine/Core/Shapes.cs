/*
 * Small geometric value types: a box stored as centre and half size, a ray, and a flat rectangle
 * stored as corner and size. Edges are computed from the stored fields on each read, and unions
 * are built from the outer corners through Between. Touching counts as overlap for Bounds but not
 * for Rect.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>A box along the axes.</summary>
public struct Bounds(Vector3 center, Vector3 size)
{
    public Vector3 Center = center;
    /// <summary>
    /// Half the size: a size of 4 gives 2, so the box reaches 2 to either side of the centre.
    /// </summary>
    public Vector3 Extents = size / 2;

    public Vector3 Size
    {
        readonly get => Extents * 2;
        set => Extents = value / 2;
    }

    public readonly Vector3 Min => Center - Extents;
    public readonly Vector3 Max => Center + Extents;

    public static Bounds Between(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    /// <summary>
    /// A default box is a point at the origin, not an empty one: including (4, 0, 0) gives a box
    /// from 0 to 4 along X. Start from a first real point.
    /// </summary>
    public void Include(Vector3 point) => this = Between(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public void Include(Bounds other) => this = Between(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Contains(Vector3 p) => Vector3.Min(p, Min) == Min && Vector3.Max(p, Max) == Max;

    public readonly bool Overlaps(Bounds o)
    {
        // Boxes meet when their centres are no farther apart on each axis than both half sizes
        // together: 3 apart with halves 1 and 2 still counts.
        var d = Vector3.Abs(Center - o.Center);
        var e = Extents + o.Extents;
        return d.X <= e.X && d.Y <= e.Y && d.Z <= e.Z;
    }

    /// <summary>The box around this one after it was moved by a matrix.</summary>
    public readonly Bounds Transformed(in Matrix4x4 m)
    {
        // Absolute values add up the farthest reach along each axis, without transforming eight
        // corners. A quarter turn about Z turns halves (2, 1) into (1, 2); other angles give a box
        // larger than the turned one.
        var e = new Vector3(
            MathF.Abs(m.M11) * Extents.X + MathF.Abs(m.M21) * Extents.Y + MathF.Abs(m.M31) * Extents.Z,
            MathF.Abs(m.M12) * Extents.X + MathF.Abs(m.M22) * Extents.Y + MathF.Abs(m.M32) * Extents.Z,
            MathF.Abs(m.M13) * Extents.X + MathF.Abs(m.M23) * Extents.Y + MathF.Abs(m.M33) * Extents.Z);
        return new(Vector3.Transform(Center, m), e * 2);
    }
}

/// <summary>A place and a direction of length one.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public readonly Vector3 Origin = origin;
    /// <summary>
    /// The given direction must not be zero, which has no unit length. (0, 0, 5) becomes (0, 0, 1),
    /// so At(2) lies 2 units away.
    /// </summary>
    public readonly Vector3 Direction = Vector3.Normalize(direction);

    public Vector3 At(float distance) => Origin + Direction * distance;
}

/// <summary>A rectangle with y up: x and y are its lower left corner.</summary>
public struct Rect(float x, float y, float width, float height)
{
    public float X = x, Y = y, Width = width, Height = height;

    public readonly float Right => X + Width;
    public readonly float Top => Y + Height;
    public readonly Vector2 Min => new(X, Y);
    public readonly Vector2 Max => new(Right, Top);
    public readonly Vector2 Size => new(Width, Height);
    public readonly Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>The smallest around both. An empty one adds nothing.</summary>
    public readonly Rect With(Rect o) => o.Width <= 0 || o.Height <= 0 ? this : Width <= 0 || Height <= 0 ? o : Between(Vector2.Min(Min, o.Min), Vector2.Max(Max, o.Max));

    /// <summary>
    /// Left and lower edges belong to the rectangle, right and upper ones do not, so a point on the
    /// border of two neighbours falls in just one.
    /// </summary>
    public readonly bool Contains(Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;

    public readonly bool Overlaps(Rect o) => o.X < Right && o.Right > X && o.Y < Top && o.Top > Y;

    public override readonly string ToString() => $"({X}, {Y}, {Width}, {Height})";
}
