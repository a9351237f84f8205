using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds elements of the 3D part's canvases as a person would: by what they are called or say, and only where a finger reaches them.</summary>
static class SceneElements
{
    static readonly List<PointerHit> hits = [];
    static readonly Vector3[] corners = new Vector3[4];

    /// <param name="place">In pixels from the lower left.</param>
    public static bool TryFind(string nameOrText, out Vector2 place)
    {
        var canvases = Canvas.Drawn;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (TryFind(canvases[i].Transform, nameOrText, out place))
                return true;
        place = default;
        return false;
    }

    /// <summary>Everything that a finger could press now, in pixels from the lower left.</summary>
    public static List<Rect> Pressable()
    {
        List<Rect> found = [];
        foreach (var canvas in Canvas.Drawn)
            Collect(canvas.Transform, found);
        SceneThings.Collect(found);
        found.Sort(static (a, b) => MathF.Abs(a.Center.Y - b.Center.Y) > 20 ? b.Center.Y.CompareTo(a.Center.Y) : a.Center.X.CompareTo(b.Center.X));
        return found;
    }

    static void Collect(Transform t, List<Rect> found)
    {
        if (!t.SceneObject.IsActive)
            return;
        if (t is RectTransform rect && t.Get<IPointerClick>() != null && t.Get<Selectable>() is var control && (control == null || control.IsInteractable))
        {
            rect.GetWorldCorners(corners);
            var (from, to) = (corners[0], corners[2]);
            EventSystem.RaycastAll(new((from.X + to.X) / 2, (from.Y + to.Y) / 2), hits);
            if (hits.Count > 0 && hits[0].SceneObject.Transform.IsBelow(t))
                found.Add(new(from.X, from.Y, to.X - from.X, to.Y - from.Y));
        }
        for (int i = 0; i < t.ChildCount; i++)
            Collect(t.GetChild(i), found);
    }

    static bool TryFind(Transform t, string nameOrText, out Vector2 place)
    {
        for (int i = t.ChildCount - 1; i >= 0; i--)
            if (t.GetChild(i).SceneObject.IsActive && TryFind(t.GetChild(i), nameOrText, out place))
                return true;
        place = default;
        if (t is not RectTransform rect || t.Name != nameOrText && t.Get<Label>()?.Text != nameOrText)
            return false;
        rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        place = new(middle.X, middle.Y);
        if (!new Rect(0, 0, Screen.Width, Screen.Height).Contains(place))
            return false;
        EventSystem.RaycastAll(place, hits);
        return hits.Count > 0 && (hits[0].SceneObject.Transform.IsBelow(t) || t.IsBelow(hits[0].SceneObject.Transform));
    }
}
