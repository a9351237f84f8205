using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of a UI element. Its anchors are fractions of the parent's rectangle; <see cref="AnchoredPosition"/> places the
/// pivot relative to them, <see cref="SizeDelta"/> is what the rectangle measures beyond them. Y is up.
/// </summary>
public class RectTransform : Transform
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), anchoredPosition, sizeDelta = new(100);
    float z;

    Vector2 size;
    Vector2 place;
    bool rectDirty = true;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    public Vector2 AnchoredPosition { get => anchoredPosition; set => Set(ref anchoredPosition, value); }
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    /// <summary>Distance of the lower left corner from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - pivot);
        }
    }

    /// <summary>Distance of the upper right corner from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * pivot;
        }
    }

    public Vector2 Size
    {
        get
        {
            Measure();
            return size;
        }
        set
        {
            var outer = Parent is RectTransform p ? p.Size : Vector2.Zero;
            SizeDelta = value - outer * (anchorMax - anchorMin);
        }
    }

    /// <summary>In its own space, the pivot at zero.</summary>
    public Rect Rect
    {
        get
        {
            Measure();
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            Measure();
            return new(place, z);
        }
        set
        {
            Measure();
            var move = new Vector2(value.X, value.Y) - place;
            if (z != value.Z)
            {
                z = value.Z;
                Touch();
            }
            if (move != Vector2.Zero)
                AnchoredPosition += move;
        }
    }

    /// <summary>Fills the parent, keeping these distances from its edges.</summary>
    public void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new(-left - right, -bottom - top);
        AnchoredPosition = new(Shift(left, right, pivot.X), Shift(bottom, top, pivot.Y));
    }

    static float Shift(float near, float far, float pivot) => near * (1 - pivot) - far * pivot;

    /// <summary>Corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(System.Span<Vector3> corners)
    {
        var r = Rect;
        var m = LocalToWorld;
        corners[0] = Vector3.Transform(new(r.X, r.Y, 0), m);
        corners[1] = Vector3.Transform(new(r.X, r.Top, 0), m);
        corners[2] = Vector3.Transform(new(r.Right, r.Top, 0), m);
        corners[3] = Vector3.Transform(new(r.Right, r.Y, 0), m);
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        TouchRect();
    }

    void Measure()
    {
        if (!rectDirty)
            return;
        if (Parent is RectTransform p)
        {
            var outer = p.Rect;
            size = outer.Size * (anchorMax - anchorMin) + sizeDelta;
            place = outer.Min + outer.Size * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition;
        }
        else
        {
            size = sizeDelta;
            place = anchoredPosition;
        }
        rectDirty = false;
    }

    /// <summary>The rectangle may have changed: so may everything that hangs on it.</summary>
    protected internal void TouchRect()
    {
        Touch();
        if (rectDirty)
            return;
        rectDirty = true;
        var components = Owner.Components;
        for (int i = 0; i < components.Count; i++)
            (components[i] as IRectListener)?.OnRectChanged();
        for (int i = 0; i < ChildCount; i++)
            (GetChild(i) as RectTransform)?.TouchRect();
    }

    protected internal override void OnParentChanged() => TouchRect();

    protected internal override void CopyTo(Component copy, Cloner cloner)
    {
        base.CopyTo(copy, cloner);
        var t = (RectTransform)copy;
        t.anchorMin = anchorMin;
        t.anchorMax = anchorMax;
        t.pivot = pivot;
        t.anchoredPosition = anchoredPosition;
        t.sizeDelta = sizeDelta;
        t.z = z;
        t.rectDirty = true;
    }
}

/// <summary>A component that hears when its rectangle may have changed (once until the rectangle is read again).</summary>
public interface IRectListener
{
    void OnRectChanged();
}
