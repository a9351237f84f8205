using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A shape that rays hit, moved and scaled with its object. Without extent in the world nothing hits it.</summary>
public abstract class Collider : Behaviour, ILive
{
    static readonly List<Collider> live = [];

    internal static List<Collider> Live => live;

    /// <summary>Those that rays can hit.</summary>
    public static IReadOnlyList<Collider> All => live;

    int ILive.Place { get; set; } = -1;
    Action<Collider> entered, left;

    /// <summary>Notices what enters and leaves it. Rays hit it like any other.</summary>
    public bool IsTrigger;

    /// <summary>Another collider has come into this trigger. Raised in the fixed step.</summary>
    public event Action<Collider> Entered
    {
        add
        {
            entered += value;
            TriggerVolumes.Watch(this);
        }
        remove => entered -= value;
    }

    public event Action<Collider> Left
    {
        add
        {
            left += value;
            TriggerVolumes.Watch(this);
        }
        remove => left -= value;
    }

    internal bool HasListeners => entered != null || left != null;

    internal void TellEntered(Collider other) => entered?.Invoke(other);
    internal void TellLeft(Collider other) => left?.Invoke(other);

    /// <summary>Around the shape, in the object's own space.</summary>
    public abstract Bounds LocalBounds { get; }

    public Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);

    /// <summary>The nearest hit of a ray in the world, from outside or inside.</summary>
    public bool Raycast(Ray ray, out RaycastHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        if (!Matrix4x4.Invert(Transform.LocalToWorld, out var toLocal))
            return false;
        // The direction isn't normalised again, so distances stay those of the world.
        var origin = Vector3.Transform(ray.Origin, toLocal);
        var direction = Vector3.TransformNormal(ray.Direction, toLocal);
        if (!float.IsFinite(direction.LengthSquared()) || !Hit(origin, direction, length, out float distance, out var normal))
            return false;
        var worldNormal = Vector3.TransformNormal(normal, Matrix4x4.Transpose(toLocal));
        hit = new()
        {
            Collider = this,
            Distance = distance,
            Point = ray.At(distance),
            Normal = worldNormal.LengthSquared() > 0 ? Vector3.Normalize(worldNormal) : -ray.Direction,
        };
        return true;
    }

    /// <summary>In the object's own space; the distance counts in lengths of the direction.</summary>
    protected abstract bool Hit(Vector3 origin, Vector3 direction, float length, out float distance, out Vector3 normal);

    void OnEnable() => live.Enter(this);

    void OnDisable() => live.Leave(this);
}
