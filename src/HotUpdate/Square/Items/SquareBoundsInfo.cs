using System.Collections.Generic;
using System.Numerics;

/// <summary>How large somebody of the square is with all that belongs to them.</summary>
public class SquareBoundsInfo(Vector3 size, Vector3 extents, Vector3 positionDelta = default)
{
    /// <summary>For whoever measures.</summary>
    public static readonly List<SceneObject> AllBoundsGoList = [];

    public List<(Bounds Box, string Name)> BoundsList = [];
    public Vector3 Size = size, Extents = extents, PositionDelta = positionDelta;

    public static SquareBoundsInfo DefaultSquareBoundsInfo() => new(default, default);

    public static SquareBoundsInfo CombineBoundsInfo(SquareBoundsInfo a, SquareBoundsInfo b) =>
        new(a.Size + b.Size, a.Extents + b.Extents, a.PositionDelta + b.PositionDelta);
}
