using System;
using System.Numerics;

// Where a pointer meets what stands in the room. Everything is in cells.
public partial class RoomGrid
{
    /// <summary>The first free place on a taken cell, seen along that axis.</summary>
    public RayLand RayTest(Ray ray, FaceDirection direction) => direction switch
    {
        FaceDirection.FaceX => RayTestFaceX(ray.Origin, ray.Direction),
        FaceDirection.FaceY => RayTestFaceY(ray.Origin, ray.Direction),
        FaceDirection.FaceZ => RayTestFaceZ(ray.Origin, ray.Direction),
        _ => throw new NotImplementedException($"RayTest {direction}"),
    };

    public RayLand RayTestFaceX(Vector3 ori, Vector3 dir) => RayTestFace(ori, dir, 0);
    public RayLand RayTestFaceY(Vector3 ori, Vector3 dir) => RayTestFace(ori, dir, 1);
    public RayLand RayTestFaceZ(Vector3 ori, Vector3 dir) => RayTestFace(ori, dir, 2);

    // Written out: setting a vector's component by a changing index goes wrong here once .NET 10 has optimised the method.
    static Vector3 Along(int axis) => axis == 0 ? Vector3.UnitX : axis == 1 ? Vector3.UnitY : Vector3.UnitZ;

    RayLand RayTestFace(Vector3 ori, Vector3 dir, int axis)
    {
        if (dir[axis] >= -0.0001f)
            return RayLand.Max;
        Vector3 min = RoomMin.ToVector(), max = RoomMax.ToVector(), step = Along(axis);
        for (float plane = max[axis] - 1; plane > min[axis]; plane--)
        {
            float t = (plane - ori[axis]) / dir[axis];
            var at = ori + dir * t;
            bool isInside = true;
            for (int other = 0; other < 3 && isInside; other++)
            {
                if (other == axis || at[other] >= min[other] && at[other] < max[other])
                    continue;
                if (at[other] < min[other] ? dir[other] < 0 : dir[other] > 0)
                    return RayLand.Max;
                isInside = false;
            }
            at += step * 0.5f;
            if (isInside && IsColliding(at - step) && !IsColliding(at))
                return new(at, t);
        }
        return RayLand.Max;
    }

    /// <summary>On the room's lowest plane of that axis. The value is how far inside its edges the place lies, below 0 outside.</summary>
    public RayLand RayToGround(Ray ray, FaceDirection direction)
    {
        int axis = direction switch
        {
            FaceDirection.FaceX => 0,
            FaceDirection.FaceY => 1,
            FaceDirection.FaceZ => 2,
            _ => throw new NotImplementedException($"RayToGround {direction}"),
        };
        var (ori, dir, min) = (ray.Origin, ray.Direction, RoomMin.ToVector());
        if (dir[axis] >= -0.0001f)
            return RayLand.Min;
        var at = ori + dir * ((min[axis] - ori[axis]) / dir[axis]);
        var inside = at - min + Along(axis) * float.MaxValue;
        return new(at + Along(axis) * 0.5f, MathF.Min(inside.X, MathF.Min(inside.Y, inside.Z)));
    }

    /// <summary>Something thick is there.</summary>
    public bool IsColliding(Vector3 coord) =>
        _space.IsColliding(new Cells((int)MathF.Floor(coord.X), (int)MathF.Floor(coord.Y), (int)MathF.Floor(coord.Z)));
}
