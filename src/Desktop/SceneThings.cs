using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds what stands in the 3D scene and can be tapped: avatars, furniture, signs.</summary>
static class SceneThings
{
    /// <summary>Where features look for what was tapped.</summary>
    static readonly int pickable = Layers.Mask("Player", "Furniture", "UI3D");

    static readonly Vector3[] tries =
    [
        default, new(0, .3f, 0), new(0, -.3f, 0), new(.3f, 0, 0), new(-.3f, 0, 0), new(0, 0, .3f), new(0, 0, -.3f),
        new(.4f, 0, .4f), new(-.4f, 0, .4f), new(.4f, 0, -.4f), new(-.4f, 0, -.4f), new(.45f, -.3f, .45f),
    ];

    static readonly List<PointerHit> covering = [];

    /// <summary>The nearest thing of that name that a finger reaches. Its own collider or one below it counts.</summary>
    /// <param name="place">In pixels from the lower left.</param>
    public static bool TryFind(string name, out Vector2 place)
    {
        place = default;
        float nearest = float.PositiveInfinity;
        foreach (var collider in Collider.All)
            if (IsNamed(collider.Transform, name) && TryReach(collider, out var reached, out float distance) && distance < nearest)
                (place, nearest) = (reached, distance);
        return nearest < float.PositiveInfinity;
    }

    /// <summary>A small place on each thing that could be tapped now, in pixels from the lower left.</summary>
    public static void Collect(List<Rect> found)
    {
        const float size = 44;
        HashSet<Transform> seen = [];
        foreach (var collider in Collider.All)
            if ((pickable & 1 << collider.SceneObject.Layer) != 0 && !seen.Contains(Whole(collider.Transform)) && TryReach(collider, out var place, out _))
            {
                seen.Add(Whole(collider.Transform));
                found.Add(new(place.X - size / 2, place.Y - size / 2, size, size));
            }
    }

    static bool IsNamed(Transform t, string name)
    {
        for (; t != null; t = t.Parent)
            if (t.Name == name)
                return true;
        return false;
    }

    /// <summary>An avatar has a collider for each part of its body.</summary>
    static Transform Whole(Transform t)
    {
        while (t.Parent != null && t.Parent.SceneObject.Layer == t.SceneObject.Layer)
            t = t.Parent;
        return t;
    }

    /// <summary>Tries the middle first, then places around it. Where nothing at all stands in front is best; whatever isn't of its kind may.</summary>
    static bool TryReach(Collider collider, out Vector2 place, out float distance)
    {
        (place, distance) = (default, 0);
        int layer = collider.SceneObject.Layer;
        return CameraOf(layer) is { } camera
            && (TryReach(collider, camera, Physics.AllLayers, out place, out distance) || TryReach(collider, camera, 1 << layer, out place, out distance));
    }

    static bool TryReach(Collider collider, Camera camera, int before, out Vector2 place, out float distance)
    {
        (place, distance) = (default, 0);
        var bounds = collider.Bounds;
        foreach (var part in tries)
        {
            var on = camera.WorldToScreen(bounds.Center + part * bounds.Size);
            place = new(on.X, on.Y);
            if (on.Z <= 0 || on.X < 0 || on.Y < 0 || on.X >= Screen.Width || on.Y >= Screen.Height
                || !Physics.Raycast(camera.ScreenRay(place), out var hit, float.PositiveInfinity, before)
                || (before == 1 << collider.SceneObject.Layer ? !IsSame(hit.Collider, collider) : hit.Collider != collider))
                continue;
            distance = hit.Distance;
            EventSystem.RaycastAll(place, covering);
            // A catcher before the scene hands on what it catches.
            if (covering.TrueForAll(static hit => hit.SceneObject.Get<SceneInput>() != null))
                return true;
        }
        return false;
    }

    static bool IsSame(Collider hit, Collider wanted) => hit == wanted || Whole(hit.Transform) == Whole(wanted.Transform);

    static Camera CameraOf(int layer)
    {
        Camera top = null;
        foreach (var camera in Camera.All)
            if (camera.Target == null && (camera.CullingMask & 1 << layer) != 0 && (top == null || camera.Depth > top.Depth))
                top = camera;
        return top;
    }
}
