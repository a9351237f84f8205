/*
 * Lays children out along one axis, with Along, Side and Size translating between along-and-across
 * and width-and-height, so that the same code serves columns and rows. MeasureContent adds up what
 * the visible children want. ArrangeContent measures again against the final box, gives growing
 * children shares of what is left and places them in order.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Children one after the other, in a column or a row.</summary>
public class Stack : View
{
    public bool Sideways;
    public float Gap;

    /// <summary>Where the children stand when none of them grows and room is left.</summary>
    public Align Pack = Align.Start;

    public static Stack Column(float gap, params ReadOnlySpan<View> children) => (Stack)new Stack { Gap = gap }.Add(children);

    public static Stack Row(float gap, params ReadOnlySpan<View> children) => (Stack)new Stack { Gap = gap, Sideways = true }.Add(children);

    float Along(SKSize size) => Sideways ? size.Width : size.Height;

    float Side(SKSize size) => Sideways ? size.Height : size.Width;

    SKSize Size(float along, float side) => Sideways ? new SKSize(along, side) : new SKSize(side, along);

    protected override SKSize MeasureContent(SKSize room)
    {
        float along = 0, side = 0;
        var left = Along(room);
        var first = true;
        foreach (var child in Children)
        {
            // In a row, growing children wait until the fixed ones are counted, so they are
            // measured with the width that really remains.
            if (!child.Visible || Sideways && child.Grow > 0) continue;
            Count(child, Math.Max(0, left));
        }
        if (Sideways)
            foreach (var child in Children)
                if (child.Visible && child.Grow > 0) Count(child, Math.Max(0, left));
        return Size(along, side);

        void Count(View child, float space)
        {
            var size = MeasureWithMargin(child, Size(space, Side(room)));
            // Only the first counted child goes without a gap, so hidden ones cost nothing.
            var gap = first ? 0 : Gap;
            first = false;
            along += Along(size) + gap;
            left -= Along(size) + gap;
            side = Math.Max(side, Side(size));
        }
    }

    protected override void ArrangeContent(SKRect inside)
    {
        var count = 0;
        float shares = 0, used = 0;
        Span<float> sizes = Children.Count <= 64 ? stackalloc float[Children.Count] : new float[Children.Count];
        foreach (var child in Children)
        {
            if (!child.Visible) continue;
            count++;
            shares += child.Grow;
        }
        used = Gap * Math.Max(0, count - 1);
        // Fixed children must be sized first, since used has to be final before the rest is
        // shared. In 300 with three children, gap 10, one fixed at 80 and Grow 1 and 3, used is
        // 100 and the others get 50 and 150.
        for (var pass = 0; pass < 2; pass++)
            for (var i = 0; i < sizes.Length; i++)
            {
                var child = Children[i];
                if (!child.Visible || child.Grow > 0 != (pass == 1)) continue;
                if (pass == 0)
                {
                    sizes[i] = Along(MeasureWithMargin(child, Size(Math.Max(0, Along(inside.Size) - used), Side(inside.Size))));
                    used += sizes[i];
                }
                else sizes[i] = Math.Max(0, Along(inside.Size) - used) * child.Grow / shares;
            }
        // Pack matters only without growing children, as those use up the rest.
        var spare = shares > 0 ? 0 : Math.Max(0, Along(inside.Size) - used);
        var at = (Sideways ? inside.Left : inside.Top) + (Pack switch { Align.Centre => spare / 2, Align.End => spare, _ => 0 });
        for (var i = 0; i < sizes.Length; i++)
        {
            var child = Children[i];
            if (!child.Visible) continue;
            // Across the stack a child keeps its own alignment; along it a fixed child fills its
            // slot.
            if (Sideways) Place(child, new SKRect(at, inside.Top, at + sizes[i], inside.Bottom), child.Grow > 0 ? child.Across : Align.Stretch, child.Down);
            else Place(child, new SKRect(inside.Left, at, inside.Right, at + sizes[i]), child.Across, child.Grow > 0 ? child.Down : Align.Stretch);
            at += sizes[i] + Gap;
        }
    }
}
