using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Rays against the colliders of all live objects, where this frame's animation has put them.</summary>
public static class Physics
{
    public const int AllLayers = ~0;

    static readonly List<RaycastHit> scratch = [];
    static readonly Comparison<RaycastHit> nearestFirst = (a, b) => a.Distance.CompareTo(b.Distance);

    /// <summary>The nearest hit. The mask has a bit for each layer that counts.</summary>
    public static bool Raycast(Ray ray, out RaycastHit hit, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        Posing.Apply();
        hit = default;
        foreach (var collider in Collider.Live)
            if ((mask & 1 << collider.SceneObject.Layer) != 0 && collider.Raycast(ray, out var found, length))
            {
                hit = found;
                length = found.Distance;
            }
        return hit.Collider is not null;
    }

    public static bool Raycast(Ray ray, float length = float.PositiveInfinity, int mask = AllLayers) => Raycast(ray, out _, length, mask);

    /// <summary>Every collider's nearest hit, nearest first.</summary>
    public static RaycastHit[] RaycastAll(Ray ray, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        RaycastAll(ray, scratch, length, mask);
        return [.. scratch];
    }

    /// <summary>The same into a list, which is emptied first.</summary>
    public static void RaycastAll(Ray ray, List<RaycastHit> into, float length = float.PositiveInfinity, int mask = AllLayers)
    {
        Posing.Apply();
        into.Clear();
        foreach (var collider in Collider.Live)
            if ((mask & 1 << collider.SceneObject.Layer) != 0 && collider.Raycast(ray, out var found, length))
                into.Add(found);
        into.Sort(nearestFirst);
    }
}
