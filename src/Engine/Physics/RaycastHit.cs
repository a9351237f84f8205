/*
 * Carries what a ray has met; in a default one Collider is null, and so are SceneObject and
 * Transform.
 */
using System.Numerics;

namespace Engine;

public struct RaycastHit
{
    public Collider Collider;
    public Vector3 Point;

    /// <summary>Out of the surface, length one.</summary>
    public Vector3 Normal;

    public float Distance;

    public readonly SceneObject SceneObject => Collider == null ? null : Collider.SceneObject;
    public readonly Transform Transform => Collider == null ? null : Collider.Transform;
}
