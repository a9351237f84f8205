/*
 * Keeps a tree of rectangles, lays it out and tells the display what has to be drawn again. A
 * change of size or content goes through Relayout, which marks the view and its ancestors and lets
 * the root tell the Display. Layout then has two steps: Measure asks what size is wanted, and
 * Arrange hands out frames from the parent down. Subclasses change how children are placed through
 * MeasureContent and ArrangeContent. Opacity, Scale, X and Y only repaint, so they can change
 * without a new layout. A view gets its Display when it joins a tree that has one and loses it on
 * removal.
 */
using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Host.Shell;

/// <summary>
/// A rectangle of the screen with a look, a size it asks for, and children laid over each other inside it.
/// Subclasses place their children in other ways.
/// </summary>
public partial class View
{
    readonly List<View> children = [];
    Display display;
    /// <summary>
    /// A room of -1 by -1 means that nothing is remembered: the rooms handed to children are cut
    /// off at 0 and can't equal it.
    /// </summary>
    SKSize askedFor = new(-1, -1), measured;
    bool needsLayout = true;
    bool visible = true;
    float opacity = 1, scale = 1, x, y;

    public string Name;
    public View Parent { get; private set; }
    public IReadOnlyList<View> Children => children;

    /// <summary>
    /// NaN means that the size isn't fixed but comes from the content or the room. NaN equals
    /// nothing, not even itself, so test it with float.IsNaN.
    /// </summary>
    public float Width = float.NaN, Height = float.NaN, MinHeight, MaxWidth = float.PositiveInfinity, MaxHeight = float.PositiveInfinity;
    public Edges Margin, Padding;
    public Align Across = Align.Stretch, Down = Align.Stretch;

    /// <summary>The share of what is left over in a row or column.</summary>
    public float Grow;

    /// <summary>The place inside the parent, without the motion of <see cref="X"/>, <see cref="Y"/> and <see cref="Scale"/>.</summary>
    public SKRect Frame { get; private set; }

    /// <summary>
    /// In the view's own coordinates, from 0, 0. Children's frames count from there, so they
    /// needn't change when this view merely moves.
    /// </summary>
    public SKRect Bounds => SKRect.Create(Frame.Width, Frame.Height);

    public bool Visible
    {
        get => visible;
        set
        {
            if (visible == value) return;
            // Has to come before the change, while the view still counts as visible. When it is
            // shown instead, the repaint at the end of Relayout does the work.
            if (visible) Repaint();
            visible = value;
            Relayout();
        }
    }

    public float Opacity { get => opacity; set => Move(ref opacity, value); }
    public float Scale { get => scale; set => Move(ref scale, value); }
    public float X { get => x; set => Move(ref x, value); }
    public float Y { get => y; set => Move(ref y, value); }

    public Display Display => display;

    /// <summary>
    /// Repaints before and after the change, since the view may cover one place with the old value
    /// and another with the new.
    /// </summary>
    void Move(ref float field, float value)
    {
        if (field == value) return;
        Repaint();
        field = value;
        Repaint();
    }

    public View Add(View child) => Insert(children.Count, child);

    /// <summary>
    /// Nulls are skipped, so a caller can leave a child out without a branch of its own.
    /// </summary>
    public View Add(params ReadOnlySpan<View> several)
    {
        foreach (var child in several)
            if (child != null) Insert(children.Count, child);
        return this;
    }

    public View Insert(int index, View child)
    {
        // Leaving the former parent first keeps the child in one tree at a time and lets it take
        // leave of its old display before it enters another.
        child.Parent?.Remove(child);
        children.Insert(index, child);
        child.Parent = this;
        if (display != null) child.Enter(display);
        Relayout();
        return this;
    }

    public void Remove(View child)
    {
        if (child.Parent != this) return;
        // While the child still has its parent and display; after Leave there is no display left
        // to tell.
        child.Repaint();
        children.Remove(child);
        child.Parent = null;
        child.Leave();
        Relayout();
    }

    public void RemoveSelf() => Parent?.Remove(this);

    public void Clear()
    {
        while (children.Count > 0) Remove(children[^1]);
    }

    internal void Enter(Display into)
    {
        // Set before Attached, so that overrides can use the display. The loop runs over a copy
        // because a child's Attached may change the list.
        display = into;
        Attached();
        foreach (var child in children.ToArray()) child.Enter(into);
    }

    void Leave()
    {
        if (display == null) return;
        // Detached runs while the display is still there, and this view takes leave before its
        // children do.
        Detached();
        display.Forget(this);
        display = null;
        foreach (var child in children) child.Leave();
    }

    protected virtual void Attached() { }

    protected virtual void Detached() { }

    /// <summary>Asks for a new layout of this view and what surrounds it.</summary>
    public void Relayout()
    {
        // The size of each ancestor may depend on this view, so all of them lose their remembered
        // size. Without that, Measure would answer with the old one. The display is told once, by
        // the root.
        for (var view = this; view != null; view = view.Parent)
        {
            view.needsLayout = true;
            view.askedFor = new SKSize(-1, -1);
            if (view.Parent == null) view.display?.LayoutNeeded();
        }
        Repaint();
    }

    /// <summary>The size wanted within the given room, without the margin.</summary>
    public SKSize Measure(SKSize room)
    {
        // One answer is remembered, for the last room asked about; another room measures the
        // content again.
        if (room == askedFor) return measured;
        var wide = Math.Min(float.IsNaN(Width) ? room.Width : Width, MaxWidth);
        var high = float.IsNaN(Height) ? room.Height : Height;
        // The content gets the room without the padding, which is added again below. With no fixed
        // width, a room of 300, a MaxWidth of 200 and a padding of 20, the content is offered 180;
        // if it wants 150, the view wants 170.
        var inner = MeasureContent(new SKSize(Math.Max(0, wide - Padding.Across), Math.Max(0, high - Padding.Down)));
        measured = new SKSize(
            float.IsNaN(Width) ? Math.Min(inner.Width + Padding.Across, MaxWidth) : Width,
            Math.Min(MaxHeight, Math.Max(MinHeight, float.IsNaN(Height) ? inner.Height + Padding.Down : Height)));
        askedFor = room;
        return measured;
    }

    protected SKSize MeasureWithMargin(View child, SKSize room)
    {
        var size = child.Measure(new SKSize(Math.Max(0, room.Width - child.Margin.Across), Math.Max(0, room.Height - child.Margin.Down)));
        return new SKSize(size.Width + child.Margin.Across, size.Height + child.Margin.Down);
    }

    /// <summary>
    /// Children lie over each other, so the widest and the highest decide, and they need not be the
    /// same child. Hidden ones count nothing.
    /// </summary>
    protected virtual SKSize MeasureContent(SKSize room)
    {
        float wide = 0, high = 0;
        foreach (var child in children)
        {
            if (!child.Visible) continue;
            var size = MeasureWithMargin(child, room);
            wide = Math.Max(wide, size.Width);
            high = Math.Max(high, size.Height);
        }
        return new SKSize(wide, high);
    }

    public void Arrange(SKRect frame)
    {
        // An unchanged frame with nothing marked ends here, which spares the whole branch below. A
        // view that only moved is repainted but keeps its children where they are.
        if (frame == Frame && !needsLayout) return;
        var resized = frame.Size != Frame.Size;
        if (frame != Frame)
        {
            Repaint();
            Frame = frame;
            Repaint();
        }
        if (!resized && !needsLayout) return;
        // Cleared before the content is arranged, so that a Relayout asked for meanwhile stays
        // marked for the next time.
        needsLayout = false;
        ArrangeContent(Padding.Inside(Bounds));
    }

    protected virtual void ArrangeContent(SKRect inside)
    {
        foreach (var child in children)
            if (child.Visible) Place(child, inside, child.Across, child.Down);
    }

    /// <summary>Puts a child into a cell by its alignment.</summary>
    protected static void Place(View child, SKRect cell, Align across, Align down)
    {
        cell = child.Margin.Inside(cell);
        // Stretched both ways, the wanted size plays no part in Along, so measuring is spared.
        var size = across == Align.Stretch && down == Align.Stretch ? cell.Size : child.Measure(new SKSize(Math.Max(0, cell.Width), Math.Max(0, cell.Height)));
        var (left, wide) = Along(across, cell.Left, cell.Width, size.Width, child.Width, child.MaxWidth);
        var (top, high) = Along(down, cell.Top, cell.Height, size.Height, child.Height, float.PositiveInfinity);
        child.Arrange(SKRect.Create(left, top, Math.Max(0, wide), Math.Max(0, high)));
    }

    /// <summary>
    /// Start and length in one direction. Stretch fills the room unless a fixed size or a maximum
    /// forbids it; then that size is centred. From 10 with a room of 300 and a maximum of 200, it
    /// begins at 10 + (300 - 200) / 2 = 60 and is 200 long.
    /// </summary>
    static (float Start, float Length) Along(Align align, float start, float room, float wanted, float fixedTo, float most)
    {
        if (align == Align.Stretch)
        {
            if (float.IsNaN(fixedTo) && room <= most) return (start, room);
            wanted = float.IsNaN(fixedTo) ? most : fixedTo;
            align = Align.Centre;
        }
        return align switch
        {
            Align.Start => (start, wanted),
            Align.End => (start + room - wanted, wanted),
            _ => (start + (room - wanted) / 2, wanted),
        };
    }

    /// <summary>The nearest view of a kind that holds this one.</summary>
    public T Around<T>() where T : View => Parent as T ?? Parent?.Around<T>();

    /// <summary>Scrolls everything around this view so that it shows.</summary>
    public void Reveal()
    {
        // From the innermost scroller outwards.
        for (var up = Parent; up != null; up = up.Parent)
            if (up is Scroller scroller) scroller.Show(this);
    }

    /// <summary>The first view of this name in this view or below.</summary>
    public View Find(string name)
    {
        if (Name == name) return this;
        foreach (var child in children)
            if (child.Find(name) is { } found) return found;
        return null;
    }

    /// <summary>The text that it shows itself, by which tests and walks find it; null when it shows none.</summary>
    public virtual string Words => null;
}
