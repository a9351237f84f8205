/*
 * Sets single coordinates of UI elements and measures them. There are two kinds of measurement:
 * BoundsIn takes in the corners of the element and its contents, seen from a chosen space, while
 * WorldRect works out one element's rectangle from its position, scale and pivot. The overlap
 * tests build on WorldRect.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

public static class RectTransformExtension
{
    public static RectTransform AnchorPosX(this RectTransform rect, float value)
    {
        rect.AnchoredPosition = rect.AnchoredPosition with { X = value };
        return rect;
    }

    public static RectTransform AnchorPosY(this RectTransform rect, float value)
    {
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = value };
        return rect;
    }

    public static RectTransform SetSizeWidth(this RectTransform rect, float value)
    {
        rect.SizeDelta = rect.SizeDelta with { X = value };
        return rect;
    }

    public static RectTransform SetSizeHeight(this RectTransform rect, float value)
    {
        rect.SizeDelta = rect.SizeDelta with { Y = value };
        return rect;
    }

    /// <summary>The middle of the element with all that is in it.</summary>
    public static Vector2 GetPosInRootTrans(this RectTransform rect, Transform root)
    {
        var center = BoundsIn(rect, root).Center;
        return new(center.X, center.Y);
    }

    /// <summary>Of the element with all that is in it.</summary>
    public static Vector2 GetWorldSize(this RectTransform rect)
    {
        // Measured in the element's own space, so its own scale and rotation don't enter into the
        // size.
        var size = BoundsIn(rect, rect).Size;
        return new(size.X, size.Y);
    }

    public static Rect WorldRect(this RectTransform rect)
    {
        Vector3 scale = rect.WorldScale, position = rect.Position;
        // Rotation is left out. With width 40, scale 2, pivot 0.5 and position 100, the width is
        // 80 and the left edge 60. A scale of -2 gives width -80 starting at 140.
        float width = rect.Rect.Width * scale.X, height = rect.Rect.Height * scale.Y;
        return new(position.X - width * rect.Pivot.X, position.Y - height * rect.Pivot.Y, width, height);
    }

    public static bool Overlaps(this RectTransform rect, RectTransform other) => rect.WorldRect().Overlaps(other.WorldRect());

    /// <summary>Mirrored elements count as they look.</summary>
    public static bool Overlaps(this RectTransform rect, RectTransform other, bool allowInverse) => allowInverse
        ? Upright(rect.WorldRect()).Overlaps(Upright(other.WorldRect()))
        : rect.Overlaps(other);

    /// <summary>
    /// Sorts the corners, so the mirrored span from 140 to 60 becomes 60 to 140.
    /// </summary>
    static Rect Upright(Rect r) => Rect.Between(Vector2.Min(r.Min, r.Max), Vector2.Max(r.Min, r.Max));

    static Bounds BoundsIn(RectTransform rect, Transform space)
    {
        var inside = new List<RectTransform>();
        rect.SceneObject.GetAllInChildren(inside);
        // Without this, the extreme starting values below would come back as bounds.
        if (inside.Count == 0)
            return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        // Starts inside out, so the first corner replaces both.
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        var toSpace = space.WorldToLocal;
        foreach (var part in inside)
        {
            part.GetWorldCorners(corners);
            foreach (var corner in corners)
            {
                // Corners are converted before comparing, so the box lies along the axes of the
                // given space, not the world's.
                var point = Vector3.Transform(corner, toSpace);
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
        }
        return Bounds.Between(min, max);
    }
}
