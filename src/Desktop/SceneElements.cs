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
    /// <param name="leaving">Also what is sliding out of the window.</param>
    public static bool TryFind(string nameOrText, out Vector2 place, bool leaving = false)
    {
        var canvases = Canvas.Drawn;
        for (int i = canvases.Count - 1; i >= 0; i--)
            if (TryFind(canvases[i], canvases[i].Transform, nameOrText, out place, leaving))
                return true;
        place = default;
        return false;
    }

    /// <summary>Everything that a finger could press now, in pixels from the lower left.</summary>
    public static List<Rect> Pressable()
    {
        List<Rect> found = [];
        foreach (var canvas in Canvas.Drawn)
            Collect(canvas, canvas.Transform, found);
        SceneThings.Collect(found);
        found.Sort(static (a, b) => MathF.Abs(a.Center.Y - b.Center.Y) > 20 ? b.Center.Y.CompareTo(a.Center.Y) : a.Center.X.CompareTo(b.Center.X));
        return found;
    }

    /// <summary>Whether something that can be pressed is there.</summary>
    /// <param name="at">In pixels from the lower left.</param>
    public static bool IsPressable(Vector2 at)
    {
        EventSystem.RaycastAll(at, hits);
        for (var t = hits.Count > 0 ? hits[0].SceneObject.Transform : null; t != null; t = t.Parent)
            if (t.Get<IPointerClick>() != null)
                return true;
        return false;
    }

    /// <summary>All names from the root down to what is there: the panel or the scene among them is the file to look for.</summary>
    /// <param name="at">In pixels from the lower left.</param>
    public static string NameAt(Vector2 at)
    {
        Transform found = null;
        for (int i = Canvas.Drawn.Count - 1; i >= 0 && found == null; i--)
            found = TopAt(Canvas.Drawn[i], Canvas.Drawn[i].Transform, at);
        found ??= Camera.Main is { } camera && camera != null && Physics.Raycast(camera.ScreenRay(at), out var hit) ? hit.Collider.Transform : null;
        string names = "";
        for (; found != null; found = found.Parent)
            names = $"/{found.Name}{names}";
        return names;
    }

    /// <summary>Also what no finger presses, such as a number.</summary>
    static Transform TopAt(Canvas canvas, Transform t, Vector2 at)
    {
        if (!t.SceneObject.IsActive)
            return null;
        for (int i = t.ChildCount - 1; i >= 0; i--)
            if (TopAt(canvas, t.GetChild(i), at) is { } above)
                return above;
        if (t is not RectTransform rect || t.Get<Graphic>() is not { Enabled: true, Color.A: > 0 })
            return null;
        var (from, to) = PlaceOf(canvas, rect);
        return at.X >= from.X && at.X <= to.X && at.Y >= from.Y && at.Y <= to.Y ? t : null;
    }

    /// <summary>On the screen, also of a canvas that stands in the scene.</summary>
    static (Vector2 From, Vector2 To) PlaceOf(Canvas canvas, RectTransform rect)
    {
        rect.GetWorldCorners(corners);
        if (canvas.Mode == CanvasMode.World && (canvas.Camera != null ? canvas.Camera : Camera.Main) is { } camera)
            for (int i = 0; i < corners.Length; i++)
                corners[i] = camera.WorldToScreen(corners[i]);
        var (a, b) = (new Vector2(corners[0].X, corners[0].Y), new Vector2(corners[2].X, corners[2].Y));
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }

    static void Collect(Canvas canvas, Transform t, List<Rect> found)
    {
        if (!t.SceneObject.IsActive)
            return;
        if (t is RectTransform rect && t.Get<IPointerClick>() != null && t.Get<Selectable>() is var control && (control == null || control.IsInteractable))
        {
            var (from, to) = PlaceOf(canvas, rect);
            EventSystem.RaycastAll(new((from.X + to.X) / 2, (from.Y + to.Y) / 2), hits);
            if (hits.Count > 0 && hits[0].SceneObject.Transform.IsBelow(t))
                found.Add(new(from.X, from.Y, to.X - from.X, to.Y - from.Y));
        }
        for (int i = 0; i < t.ChildCount; i++)
            Collect(canvas, t.GetChild(i), found);
    }

    static bool TryFind(Canvas canvas, Transform t, string nameOrText, out Vector2 place, bool leaving)
    {
        for (int i = t.ChildCount - 1; i >= 0; i--)
            if (t.GetChild(i).SceneObject.IsActive && TryFind(canvas, t.GetChild(i), nameOrText, out place, leaving))
                return true;
        place = default;
        if (t is not RectTransform rect || t.Name != nameOrText && t.Get<Label>()?.Text != nameOrText)
            return false;
        var (from, to) = PlaceOf(canvas, rect);
        place = (from + to) / 2;
        if (!leaving && !new Rect(0, 0, Screen.Width, Screen.Height).Contains(place))
            return false;
        EventSystem.RaycastAll(place, hits);
        return hits.Count > 0 && (hits[0].SceneObject.Transform.IsBelow(t) || t.IsBelow(hits[0].SceneObject.Transform));
    }
}
