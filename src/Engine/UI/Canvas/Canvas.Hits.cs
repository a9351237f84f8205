/*
 * Finds the graphics under a screen point. Raycast refreshes the canvas, moves the point into
 * canvas space and tests the items from last to first: cheap boxes come first, then the exact
 * shape, the clip rectangles, and finally the climb through groups, masks and filters in
 * IsAllowed.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Can refuse hits on its graphic and on everything below it, as a hole in a dark cover does.</summary>
public interface IRaycastFilter
{
    /// <summary>
    /// Asked only while the component is enabled, and only for elements that have passed the tests
    /// of shape and clip rectangles.
    /// </summary>
    bool IsHit(Vector2 screenPosition);
}

public sealed partial class Canvas
{
    /// <summary>Adds what lies under the pointer, the topmost first.</summary>
    public void Raycast(Vector2 screenPosition, List<PointerHit> hits)
    {
        if (!ReceivesInput || !IsLive)
            return;
        // Items, boxes and matrices must be current before they are tested.
        Refresh();
        if (!Rect.ScreenToLocal(screenPosition, out var point))
            return;
        var world = Rect.ToWorldPoint(new(point, 0));
        var camera = EventCamera;
        float distance = camera == null ? 0 : Vector3.Dot(world - camera.Transform.Position, camera.Transform.Forward);
        // Later items are drawn on top. Hits are appended, and what the list already holds stays.
        for (int i = itemCount - 1; i >= 0; i--)
        {
            ref var item = ref items[i];
            // What has shrunk to nothing catches nothing, not even in its middle.
            if (point.X < item.HitMin.X || point.Y < item.HitMin.Y || point.X > item.HitMax.X || point.Y > item.HitMax.Y || item.HitMin.X == item.HitMax.X || item.HitMin.Y == item.HitMax.Y)
                continue;
            var graphic = item.Graphic;
            // A closing item repeats the graphic that opened the mask and would report it twice.
            // Item.Visible is not asked, so a graphic faded to nothing can still be hit.
            if (item.Closes || !graphic.RaycastTarget || !graphic.IsLive || !graphic.Canvas.ReceivesInput)
                continue;
            ref var node = ref nodes[item.Node];
            if (!IsInside(graphic, node.Matrix, point) || !IsInsideClips(node.Clip, point) || !IsAllowed(node.Transform, screenPosition))
                continue;
            hits.Add(new()
            {
                SceneObject = graphic.Owner,
                Graphic = graphic,
                Canvas = this,
                Order = i,
                ScreenPosition = screenPosition,
                WorldPosition = world,
                Distance = distance,
            });
        }
    }

    static bool IsInside(Graphic graphic, in Matrix4x4 matrix, Vector2 point)
    {
        // Without turn or skew the hit box is the exact rectangle. A square of side 10 turned by
        // 45 degrees has a box about 14 wide with empty corners, so the point is taken back into
        // the element's own space.
        if (matrix.M12 == 0 && matrix.M21 == 0)
            return true;
        if (!Matrix4x4.Invert(matrix, out var inverse))
            return false;
        var local = Vector3.Transform(new(point, 0), inverse);
        return graphic.TouchRect.Contains(new(local.X, local.Y));
    }

    /// <summary>Groups, masks and filters from the element up to the canvas.</summary>
    static bool IsAllowed(Transform from, Vector2 screenPosition)
    {
        bool groupsCount = true;
        // The climb does not stop at the canvas but goes on to the root of the hierarchy.
        for (var t = from; t is not null; t = t.Parent)
        {
            var components = t.Owner.Components;
            bool lastGroup = false;
            for (int i = 0; i < components.Count; i++)
            {
                if (!components[i].Enabled)
                    continue;
                switch (components[i])
                {
                    case CanvasGroup group when groupsCount:
                        if (!group.BlocksRaycasts)
                            return false;
                        lastGroup = group.IgnoreParentGroups;
                        break;
                    case IRaycastFilter filter when !filter.IsHit(screenPosition):
                        return false;
                    // A mask limits what lies below it, not graphics on its own object, and only
                    // its rectangle counts here, not its shape.
                    case Mask when !ReferenceEquals(t, from) && t is RectTransform rect
                        && rect.ScreenToLocal(screenPosition, out var local) && !rect.Rect.Contains(local):
                        return false;
                }
            }
            // A group that ignores its parents silences the groups above it; masks and filters
            // there still count.
            groupsCount &= !lastGroup;
        }
        return true;
    }
}
