/*
 * Carries what layouts of children have in common; a subclass adds Measure and Place. Sizes are
 * pulled: reading a minimum, preferred or flexible size goes through Measured, which calls Measure
 * and keeps the result for the current layout pass. Places are pushed: Layout calls Arrange for
 * the width, then the height, and Place writes to the children through Put. Changed settings, a
 * changed rectangle and switching on or off end in SetDirty, which queues a layout.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Where the children stand in space that is left over.</summary>
public enum ChildAlignment
{
    /// <summary>
    /// The order matters: AlignmentOn takes the value % 3 across and / 3 down, so LowerCenter,
    /// which is 7, gives 0.5 across and 1 down.
    /// </summary>
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

[Serializable]
public struct Padding(float left, float bottom, float right, float top) : IEquatable<Padding>
{
    public float Left = left, Bottom = bottom, Right = right, Top = top;

    public readonly float Along(int axis) => axis == 0 ? Left + Right : Bottom + Top;

    public readonly bool Equals(Padding o) => Left == o.Left && Bottom == o.Bottom && Right == o.Right && Top == o.Top;
    public override readonly bool Equals(object o) => o is Padding p && Equals(p);
    public override readonly int GetHashCode() => HashCode.Combine(Left, Bottom, Right, Top);
}

/// <summary>Arranges its children and wants the space that they need. Switched off it leaves them where they are.</summary>
public abstract class LayoutGroup : Behaviour, ILayoutElement, ILayoutController, IRectListener
{
    [Authored] Padding padding;
    [Authored] ChildAlignment alignment;

    readonly List<RectTransform> children = [];
    readonly DrivenRects driven = new();
    readonly int[] measured = [-1, -1];
    Vector2 min, preferred, flexible;

    public Padding Padding { get => padding; set => Set(ref padding, value); }

    public ChildAlignment Alignment
    {
        get => alignment;
        // Set asks for IEquatable, which an enum doesn't implement, so this assigns directly and
        // marks the layout dirty even for the same value.
        set
        {
            alignment = value;
            SetDirty();
        }
    }

    public RectTransform Rect => (RectTransform)Transform;

    public float MinWidth => Measured(0, ref min);
    public float MinHeight => Measured(1, ref min);
    public float PreferredWidth => Measured(0, ref preferred);
    public float PreferredHeight => Measured(1, ref preferred);
    public float FlexibleWidth => Measured(0, ref flexible);
    public float FlexibleHeight => Measured(1, ref flexible);
    public virtual int LayoutPriority => 0;

    /// <summary>The children that take part, in their order.</summary>
    protected List<RectTransform> Children
    {
        get
        {
            // One list is refilled and handed out on each read, so reading Children again inside a
            // foreach over it makes the loop throw.
            children.Clear();
            for (int i = 0; i < Transform.ChildCount; i++)
                if (Transform.GetChild(i) is RectTransform child && child.Owner.ActiveSelf && !IsIgnored(child))
                    children.Add(child);
            return children;
        }
    }

    static bool IsIgnored(RectTransform rect)
    {
        var components = rect.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutIgnorer { IgnoreLayout: true } && components[i].Enabled)
                return true;
        return false;
    }

    float Measured(int axis, ref Vector2 value)
    {
        // A result counts only within the pass that produced it; outside of any pass each read
        // measures anew. BeginPass keeps the number of a pass that is already open, so groups
        // further down that are read during Measure share it.
        if (!Layout.IsInPass || measured[axis] != Layout.Pass)
        {
            Layout.BeginPass();
            int pass = Layout.Pass;
            Measure(axis, out float least, out float wanted, out float spare);
            Layout.EndPass();
            measured[axis] = pass;
            min = min.With(axis, least);
            preferred = preferred.With(axis, MathF.Max(least, wanted));
            flexible = flexible.With(axis, spare);
        }
        return value[axis];
    }

    /// <summary>The space that the children need, padding included.</summary>
    protected abstract void Measure(int axis, out float min, out float preferred, out float flexible);

    protected abstract void Place(int axis);

    public void Arrange(int axis)
    {
        // The height pass adds to what the width pass recorded, so the record is emptied only
        // before the width.
        if (axis == 0)
            driven.Clear();
        Place(axis);
    }

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    protected float AlignmentOn(int axis) => (axis == 0 ? (int)alignment % 3 : (int)alignment / 3) * 0.5f;

    /// <summary>Where children of that size together begin, from the left or the top.</summary>
    protected internal float StartOffset(int axis, float size)
    {
        // A size of 300 with padding of 10 on both sides and content of 200 leaves 80, so a
        // centred start is 10 + 40 = 50. Content that is too large makes this negative, and when
        // centred it sticks out on both sides.
        float spare = Rect.Size[axis] - padding.Along(axis) - size;
        return (axis == 0 ? padding.Left : padding.Top) + spare * AlignmentOn(axis);
    }

    /// <summary>Puts a child at a distance from the left or the top; a size below 0 leaves its own.</summary>
    protected void Put(RectTransform child, int axis, float offset, float size = -1)
    {
        driven.Add(this, child, Driven.Anchors | Driven.Position | (size < 0 ? 0 : axis == 0 ? Driven.Width : Driven.Height));
        bool outer = Layout.IsWriting;
        Layout.IsWriting = true;
        child.PutFromTopLeft(axis, offset, size);
        Layout.IsWriting = outer;
    }

    protected void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        SetDirty();
    }

    protected void SetDirty()
    {
        if (Owner is { Transform: RectTransform rect })
            Layout.Changed(rect);
    }

    /// <summary>
    /// A resized group has to place its children anew. When a running rebuild did the resizing and
    /// Changed climbs to that rebuild's root, nothing is queued.
    /// </summary>
    public virtual void OnRectChanged() => SetDirty();

    protected virtual void OnEnable() => SetDirty();

    protected virtual void OnDisable()
    {
        driven.Clear();
        SetDirty();
    }
}
