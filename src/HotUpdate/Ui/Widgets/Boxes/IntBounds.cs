/*
 * Holds a box of whole cells by six numbers, from its lower corner up to but not including the
 * upper one, so boxes laid side by side share no cell. The tests work axis by axis on those
 * numbers, and the vector properties are computed from them on demand. The constructors take an
 * inverted box as it is; IntOctree.ValidateBound is what gives it extent.
 */
using System;
using System.Numerics;

/// <summary>A box of grid cells, its upper ends left out.</summary>
public struct IntBounds(int minX, int minY, int minZ, int maxX, int maxY, int maxZ) : IEquatable<IntBounds>
{
    public int minX = minX, minY = minY, minZ = minZ, maxX = maxX, maxY = maxY, maxZ = maxZ;

    public IntBounds(Cells min, Cells max) : this(min.x, min.y, min.z, max.x, max.y, max.z) { }

    public readonly Cells min => new(minX, minY, minZ);
    public readonly Cells max => new(maxX, maxY, maxZ);
    public readonly Vector3 center => (min.ToVector() + max.ToVector()) / 2;
    public readonly Vector3 size => max.ToVector() - min.ToVector();
    public readonly Bounds floatBounds => new(center, size);

    /// <summary>
    /// Strict comparisons keep touching boxes apart: on one axis 0..4 and 4..8 don't overlap, 0..4
    /// and 3..8 do.
    /// </summary>
    public readonly bool Overlap(in IntBounds o) =>
        minX < o.maxX && o.minX < maxX && minY < o.maxY && o.minY < maxY && minZ < o.maxZ && o.minZ < maxZ;

    public readonly bool Contains(Cells p) => minX <= p.x && p.x < maxX && minY <= p.y && p.y < maxY && minZ <= p.z && p.z < maxZ;

    /// <summary>
    /// Equal ends pass, so a box encapsulates itself.
    /// </summary>
    public readonly bool Encapsulates(in IntBounds o) =>
        o.minX >= minX && o.minY >= minY && o.minZ >= minZ && o.maxX <= maxX && o.maxY <= maxY && o.maxZ <= maxZ;

    /// <summary>Inverted where they share nothing.</summary>
    public readonly IntBounds Intersection(in IntBounds o) => new(
        Math.Max(minX, o.minX), Math.Max(minY, o.minY), Math.Max(minZ, o.minZ),
        Math.Min(maxX, o.maxX), Math.Min(maxY, o.maxY), Math.Min(maxZ, o.maxZ));

    public static bool operator ==(in IntBounds a, in IntBounds b) => a.Equals(b);
    public static bool operator !=(in IntBounds a, in IntBounds b) => !a.Equals(b);

    public readonly bool Equals(IntBounds o) => min == o.min && max == o.max;
    public override readonly bool Equals(object o) => o is IntBounds b && Equals(b);
    /// <summary>
    /// Built from the numbers that Equals compares. They can be changed, so don't alter a box while
    /// it is a key.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(minX, minY, minZ, maxX, maxY, maxZ);
    public override readonly string ToString() => $"{min} - {max}";
}
