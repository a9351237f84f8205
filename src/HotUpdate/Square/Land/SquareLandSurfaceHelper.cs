using System.Collections.Generic;
using System.Numerics;

/// <summary>Each kind of ground has a stencil value of its own, and is used so many times.</summary>
public static class SquareLandSurfaceHelper
{
    const string UnknownKind = "unknow";
    const int FirstValue = 210;

    static readonly Dictionary<string, int> _landSurfaceStencilValueCache = [], _landSurfaceMaterialUsedCount = [];
    static int _defaultStencilStartValue = FirstValue;

    static SquareLandSurfaceHelper() => TestReset.Register(() =>
    {
        _landSurfaceStencilValueCache.Clear();
        _landSurfaceMaterialUsedCount.Clear();
        _defaultStencilStartValue = FirstValue;
    });

    public static int GetStencilValueByLandSurfaceType(string kind) =>
        _landSurfaceStencilValueCache.TryGetValue(kind, out int value) ? value : _landSurfaceStencilValueCache[kind] = _defaultStencilStartValue++;

    /// <summary>Counts one more, and tells how many there are now.</summary>
    public static int GetStencilMaterialUsedCount(string kind) =>
        _landSurfaceMaterialUsedCount[kind] = _landSurfaceMaterialUsedCount.GetValueOrDefault(kind) + 1;

    public static void RemoveStencilMaterialUsedCount(string kind)
    {
        if (kind != UnknownKind && _landSurfaceMaterialUsedCount.ContainsKey(kind))
            _landSurfaceMaterialUsedCount[kind]--;
    }
}

public static class SquarePositionHelper
{
    const float Shortest = 1e-5f;

    /// <summary>Where a ray meets a plane, neither too near nor too far.</summary>
    /// <param name="valid">Whether it looks down.</param>
    public static Vector3 CalculateIntersection(
        out bool valid, Vector3 start, Vector3 direction, Vector3 normal, Vector3 planePoint, float maxDistance, float minDistance)
    {
        valid = direction.Y < 0;
        float way = Vector3.Dot(planePoint - start, normal) / Vector3.Dot(direction, normal);
        var hit = start + way * direction;
        float side = way > 0 ? 1 : -1;
        Vector3 found = new(side * hit.X, planePoint.Y, side * hit.Z);
        float distance = Vector3.Distance(found, start);
        if (valid && distance > minDistance && distance < maxDistance)
            return found;
        // A ray along the plane meets it nowhere.
        distance = float.IsNaN(distance) ? maxDistance : System.Math.Clamp(distance, minDistance, maxDistance);
        var ahead = direction.Length() < Shortest ? Vector3.Zero : Vector3.Normalize(direction);
        return new(start.X + ahead.X * distance, planePoint.Y, start.Z + ahead.Z * distance);
    }
}
