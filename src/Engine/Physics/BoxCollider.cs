/*
 * Cuts the ray against three pairs of parallel planes and keeps the stretch that lies between all
 * of them. Hit passes the collider's own bounds to HitBox, which MeshCollider also calls before it
 * looks at triangles. Fit changes Center and Size only when called, so a later change of the mesh
 * needs another call.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Center;
    public Vector3 Size = Vector3.One;

    public override Bounds LocalBounds => new(Center, Vector3.Abs(Size));

    /// <summary>Fits it around the object's own mesh, if it has one.</summary>
    public void Fit()
    {
        var mesh = Get<MeshRenderer>()?.Mesh ?? Get<SkinnedRenderer>()?.Mesh;
        if (mesh == null)
            return;
        Center = mesh.Bounds.Center;
        Size = mesh.Bounds.Size;
    }

    protected override bool Hit(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal) =>
        HitBox(LocalBounds, origin, direction, length, out distance, out normal);

    internal static bool HitBox(in Bounds box, Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        float near = float.NegativeInfinity, far = float.PositiveInfinity;
        Vector3 min = box.Min, max = box.Max, nearNormal = default, farNormal = default;
        for (int axis = 0; axis < 3; axis++)
        {
            float d = direction[axis], o = origin[axis];
            if (d == 0)
            {
                // A ray parallel to these faces misses when it starts outside them; otherwise this
                // axis sets no limit. Dividing by d would give infinity or NaN.
                if (o < min[axis] || o > max[axis])
                    return false;
                continue;
            }
            float a = (min[axis] - o) / d, b = (max[axis] - o) / d;
            var side = (axis == 0 ? Vector3.UnitX : axis == 1 ? Vector3.UnitY : Vector3.UnitZ) * (d > 0 ? 1 : -1);
            if (a > b)
                (a, b) = (b, a);
            // The last plane entered decides the entry and its normal. For x from -1 to 1, origin
            // -3 and direction 1 give 2 and 4; origin 0 gives -1 and 1, and the exit at 1 counts.
            if (a > near)
                (near, nearNormal) = (a, -side);
            if (b < far)
                (far, farNormal) = (b, side);
            if (near > far)
                return false;
        }
        (distance, normal) = near >= 0 ? (near, nearNormal) : (far, farNormal);
        return distance >= 0 && distance <= length;
    }
}
