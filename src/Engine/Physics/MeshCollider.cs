/*
 * Finds the nearest triangle that a ray meets, after a cheap test against the mesh's bounding box.
 * LocalBounds and Hit both go through Shape, which prefers Mesh, then the MeshRenderer's mesh,
 * then the SkinnedRenderer's. Without any of them the bounds are default and nothing is hit.
 */
using System.Numerics;

namespace Engine;

/// <summary>The triangles of a mesh at rest, hit from both sides. Without a mesh of its own it takes the object's.</summary>
public sealed class MeshCollider : Collider
{
    public Mesh Mesh;

    Mesh Shape => Mesh != null ? Mesh : Get<MeshRenderer>()?.Mesh ?? Get<SkinnedRenderer>()?.Mesh;

    public override Bounds LocalBounds => Shape is { } mesh && mesh ? mesh.Bounds : default;

    protected override bool Hit(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        distance = float.PositiveInfinity;
        normal = default;
        var mesh = Shape;
        // No length limit here; it is applied to the nearest triangle at the end.
        if (mesh == null || !BoxCollider.HitBox(mesh.Bounds, origin, direction, float.PositiveInfinity, out _, out _))
            return false;
        var at = mesh.Data.Positions;
        foreach (var indices in mesh.Data.Submeshes)
            for (int i = 0; i + 2 < indices.Length; i += 3)
            {
                var a = at[indices[i]];
                Vector3 ab = at[indices[i + 1]] - a, ac = at[indices[i + 2]] - a;
                var p = Vector3.Cross(direction, ac);
                float det = Vector3.Dot(ab, p);
                // Zero when the ray runs parallel to the triangle or the triangle has no area.
                // Either sign passes, so both sides count.
                if (det == 0)
                    continue;
                var s = origin - a;
                float u = Vector3.Dot(s, p) / det;
                if (u is not (>= 0 and <= 1))
                    continue;
                var q = Vector3.Cross(s, ab);
                // u and v are the hit's shares of ab and ac. 0.7 and 0.5 miss, although each is in
                // range, because their sum is above 1.
                float v = Vector3.Dot(direction, q) / det, t = Vector3.Dot(ac, q) / det;
                if (v < 0 || u + v > 1 || t < 0 || t >= distance)
                    continue;
                distance = t;
                normal = Vector3.Cross(ab, ac);
            }
        // Turns the normal against the ray, whichever way the triangle winds.
        if (Vector3.Dot(normal, direction) > 0)
            normal = -normal;
        return distance <= length && float.IsFinite(distance);
    }
}
