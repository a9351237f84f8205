using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Desktop;

/// <summary>Finds elements of the 3D part's canvases as a person would: by what they are called or say, and only where a finger reaches them.</summary>
static class SceneElements
{
    static readonly List<PointerHit> hits = [];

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

    static bool TryFind(Transform t, string nameOrText, out Vector2 place)
    {
        for (int i = t.ChildCount - 1; i >= 0; i--)
            if (t.GetChild(i).SceneObject.IsActive && TryFind(t.GetChild(i), nameOrText, out place))
                return true;
        place = default;
        if (t is not RectTransform rect || t.Name != nameOrText && t.Get<Label>()?.Text != nameOrText)
            return false;
        var corners = new Vector3[4];
        rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        place = new(middle.X, middle.Y);
        EventSystem.RaycastAll(place, hits);
        return hits.Count > 0 && (hits[0].SceneObject.Transform.IsBelow(t) || t.IsBelow(hits[0].SceneObject.Transform));
    }
}
