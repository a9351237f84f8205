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
    bool sizeDirty = true, placeDirty = true;

    Canvas canvas;
    int canvasSeen;

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    public Vector2 SizeDelta { get => sizeDelta; set => Set(ref sizeDelta, value); }

    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition == value)
                return;
            anchoredPosition = value;
            placeDirty = true;
            Touch();
        }
    }

    /// <summary>The nearest live canvas, its own or one above; null outside of any.</summary>
    public Canvas Canvas
    {
        get
        {
            if (canvasSeen == Canvas.Generation)
                return canvas;
            canvas = Owner.Get<Canvas>() is { IsLive: true } own ? own : null;
            for (var t = Parent; canvas is null && t is not null; t = t.Parent)
            {
                if (t is not RectTransform above)
                    continue;
                canvas = above.Canvas;
                break;
            }
            canvasSeen = Canvas.Generation;
            return canvas;
        }
    }

    /// <summary>Which of its values a component owns, and which component; see <see cref="DrivenRects"/>.</summary>
    public Driven Driven { get; internal set; }
    public Component Driver { get; internal set; }

    internal bool IsLayoutQueued;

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

    /// <summary>A place of the screen in pixels as a point of this rectangle's plane; false when the view doesn't meet the plane.</summary>
    public bool ScreenToLocal(Vector2 screenPosition, out Vector2 local)
    {
        var inverse = WorldToLocal;
        var camera = Canvas is { } canvas ? canvas.EventCamera : null;
        if (camera == null)
        {
            var point = Vector3.Transform(new(screenPosition, 0), inverse);
            local = new(point.X, point.Y);
            return true;
        }
        var ray = camera.ScreenRay(screenPosition);
        var from = Vector3.Transform(ray.Origin, inverse);
        var way = Vector3.TransformNormal(ray.Direction, inverse);
        float distance = -from.Z / way.Z;
        var hit = from + way * distance;
        local = new(hit.X, hit.Y);
        return float.IsFinite(distance) && (distance >= 0 || camera.Orthographic);
    }

    /// <summary>Where a point of this rectangle's space shows on the screen, in pixels.</summary>
    public Vector2 LocalToScreen(Vector2 local)
    {
        var world = ToWorldPoint(new(local, 0));
        var camera = Canvas is { } canvas ? canvas.EventCamera : null;
        if (camera != null)
            world = camera.WorldToScreen(world);
        return new(world.X, world.Y);
    }

    /// <summary>Sets the width (axis 0) or height (1), whatever the anchors.</summary>
    public void SetSize(int axis, float value)
    {
        SizeDelta = sizeDelta.With(axis, value - (Parent is RectTransform p ? p.Size[axis] * (anchorMax[axis] - anchorMin[axis]) : 0));
    }

    /// <summary>Anchors to the parent's upper left corner and places one axis from there; a size below 0 leaves its own.</summary>
    internal void PutFromTopLeft(int axis, float offset, float length)
    {
        var delta = Size;
        if (length >= 0)
            delta = delta.With(axis, length);
        var position = anchoredPosition.With(axis, axis == 0 ? offset + delta.X * pivot.X : -offset - delta.Y * (1 - pivot.Y));
        var corner = new Vector2(0, 1);
        if (delta != size || anchorMin != corner || anchorMax != corner)
        {
            anchorMin = anchorMax = corner;
            sizeDelta = delta;
            TouchRect();
        }
        AnchoredPosition = position;
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        TouchRect();
        Layout.ChildChanged(this);
    }

    void Measure()
    {
        if (!sizeDirty && !placeDirty)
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
        sizeDirty = placeDirty = false;
    }

    /// <summary>The rectangle may have changed: so may those that hang on it.</summary>
    protected internal void TouchRect()
    {
        Touch();
        if (sizeDirty)
            return;
        sizeDirty = true;
        var components = Owner.Components;
        for (int i = 0; i < components.Count; i++)
            (components[i] as IRectListener)?.OnRectChanged();
        for (int i = 0; i < ChildCount; i++)
        {
            if (GetChild(i) is not RectTransform child)
                continue;
            if (child.anchorMin != child.anchorMax)
            {
                child.TouchRect();
                continue;
            }
            child.placeDirty = true;
            child.Touch();
        }
    }

    protected internal override void OnParentChanged()
    {
        canvasSeen = 0;
        TouchRect();
    }

    protected override void OnChildrenChanged()
    {
        Canvas.TreeChanged(this);
        Layout.Changed(this);
    }

    void OnEnable() => OnActivity();

    void OnDisable() => OnActivity();

    void OnActivity()
    {
        Canvas.TreeChanged(this);
        Layout.ChildChanged(this);
    }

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
        t.sizeDirty = t.placeDirty = true;
    }
}

/// <summary>A component that hears when its rectangle may have changed (once until the rectangle is read again).</summary>
public interface IRectListener
{
    void OnRectChanged();
}
