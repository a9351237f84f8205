/*
 * Arranges children in a row or a column; the subclasses only name the axis of the line. Measure
 * adds the children up along that axis and takes the largest across it. Place fits them one by one
 * across the line, and along it shares space by a ratio from the group's own measured totals. Both
 * take a child's wishes from Sizes, so a change there alters what the group asks for as well as
 * what it hands out.
 */
using System;

namespace Engine;

/// <summary>Children one after the other.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] float spacing;
    [Authored] bool controlWidth, controlHeight, expandWidth, expandHeight, scaleWidth, scaleHeight, reverse;

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Gives the children their sizes; else they keep their own.</summary>
    public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }
    public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    /// <summary>Hands left-over space out evenly, even to children that don't ask for it.</summary>
    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }
    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    /// <summary>Counts the children at their local scale.</summary>
    public bool ScaleWidth { get => scaleWidth; set => Set(ref scaleWidth, value); }
    public bool ScaleHeight { get => scaleHeight; set => Set(ref scaleHeight, value); }

    /// <summary>The last child comes first.</summary>
    public bool Reverse { get => reverse; set => Set(ref reverse, value); }

    /// <summary>The axis along which the children follow each other.</summary>
    protected abstract int Line { get; }

    bool Controls(int axis) => axis == 0 ? controlWidth : controlHeight;

    bool Expands(int axis) => axis == 0 ? expandWidth : expandHeight;

    float Scale(RectTransform child, int axis) =>
        (axis == 0 ? scaleWidth : scaleHeight) ? axis == 0 ? child.LocalScale.X : child.LocalScale.Y : 1;

    /// <summary>A child grows about its pivot: how far beyond its edge.</summary>
    float Grown(RectTransform child, int axis, float length) =>
        (Scale(child, axis) - 1) * length * (axis == 0 ? child.Pivot.X : 1 - child.Pivot.Y);

    void Sizes(RectTransform child, int axis, out float min, out float preferred, out float flexible)
    {
        if (Controls(axis))
        {
            min = LayoutSizes.Min(child, axis);
            preferred = LayoutSizes.Preferred(child, axis);
            flexible = LayoutSizes.Flexible(child, axis);
        }
        else
        {
            // A child whose size isn't controlled asks for what it has now; expanding can still
            // give it a larger slot, in which it is aligned.
            min = preferred = child.Size[axis];
            flexible = 0;
        }
        if (Expands(axis))
            flexible = MathF.Max(flexible, 1);
    }

    protected override void Measure(int axis, out float min, out float preferred, out float flexible)
    {
        min = preferred = flexible = 0;
        var children = Children;
        foreach (var child in children)
        {
            Sizes(child, axis, out float least, out float wanted, out float spare);
            float scale = Scale(child, axis);
            if (axis == Line)
            {
                min += least * scale;
                preferred += wanted * scale;
                flexible += spare;
            }
            else
            {
                min = MathF.Max(min, least * scale);
                preferred = MathF.Max(preferred, wanted * scale);
                flexible = MathF.Max(flexible, spare);
            }
        }
        // Gaps stand only between children, so 3 children add 2 and none adds 0.
        float rest = Padding.Along(axis) + (axis == Line ? spacing * Math.Max(children.Count - 1, 0) : 0);
        min += rest;
        preferred += rest;
    }

    protected override void Place(int axis)
    {
        float size = Rect.Size[axis];
        float inner = size - Padding.Along(axis);
        if (axis != Line)
        {
            foreach (var child in Children)
            {
                Sizes(child, axis, out float min, out float preferred, out float flexible);
                float scale = Scale(child, axis);
                // Fills the inner space up to the preferred size, or further if flexible: with 200
                // inside and 120 preferred it is 120, or 200 when flexible. The minimum wins over
                // both, and keeps the upper bound from falling below the lower one, on which Clamp
                // would throw.
                float space = Math.Clamp(inner, min, MathF.Max(flexible > 0 ? size : preferred, min));
                float start = StartOffset(axis, space * scale);
                // Put takes the unscaled edge, and Grown makes up for the scale: a width of 100 at
                // scale 2 about a pivot of 0.5 reaches 50 beyond its edge, so it is put 50 further
                // on.
                if (Controls(axis))
                    Put(child, axis, start + Grown(child, axis, space), space);
                else
                    Put(child, axis, start + Grown(child, axis, child.Size[axis]) + (space - child.Size[axis]) * AlignmentOn(axis));
            }
            return;
        }

        float least, wanted, spare;
        if (axis == 0)
            (least, wanted, spare) = (MinWidth, PreferredWidth, FlexibleWidth);
        else
            (least, wanted, spare) = (MinHeight, PreferredHeight, FlexibleHeight);
        float at = axis == 0 ? Padding.Left : Padding.Top;
        float share = 0;
        // The totals include padding, so they compare with the full size. 500 for a wanted 300
        // leaves 200: with 4 flexible in all, each unit gets 50; with none, the whole block moves
        // as the alignment says.
        if (size > wanted)
        {
            if (spare == 0)
                at = StartOffset(axis, wanted - Padding.Along(axis));
            else
                share = (size - wanted) / spare;
        }
        // How far the children get from minimum to preferred: 250 between 200 and 300 gives 0.5,
        // so a child of 40 to 60 gets 50. Below the minimum it stays 0 and the children overflow;
        // equal totals would divide by zero.
        float between = least == wanted ? 0 : Math.Clamp((size - least) / (wanted - least), 0, 1);
        var children = Children;
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[reverse ? children.Count - 1 - i : i];
            Sizes(child, axis, out float min, out float preferred, out float flexible);
            float scale = Scale(child, axis);
            float space = float.Lerp(min, preferred, between) + flexible * share;
            if (Controls(axis))
                Put(child, axis, at + Grown(child, axis, space), space);
            else
                Put(child, axis, at + Grown(child, axis, child.Size[axis]) + (space - child.Size[axis]) * AlignmentOn(axis));
            at += space * scale + spacing;
        }
    }
}

public class HorizontalLayout : LineLayout
{
    protected override int Line => 0;
}

/// <summary>From the top down.</summary>
public class VerticalLayout : LineLayout
{
    /// <summary>
    /// The widths are settled across the line first, so the heights shared out afterwards can
    /// depend on them.
    /// </summary>
    protected override int Line => 1;
}
