using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Sets sizes or places of rectangles; called for the width first (axis 0), then for the height (axis 1), parents before children.</summary>
public interface ILayoutController
{
    void Arrange(int axis);
}

/// <summary>A controller of its own rectangle, called before those that arrange the children.</summary>
public interface ILayoutSelfController : ILayoutController;

/// <summary>Keeps a rectangle out of its parent's layout.</summary>
public interface ILayoutIgnorer
{
    bool IgnoreLayout { get; }
}

/// <summary>
/// Arranges what has changed, once a frame; <see cref="Rebuild"/> does one rectangle at once. Works on inactive objects
/// and outside of any canvas as well.
/// </summary>
public static class Layout
{
    const int MostRounds = 10;

    static List<RectTransform> queue = [], running = [];
    static RectTransform root;
    static int depth;

    /// <summary>Sizes measured in the same pass stay valid in it.</summary>
    internal static int Pass { get; private set; }

    /// <summary>A layout is writing a child's values just now.</summary>
    internal static bool IsWriting;

    static Layout() => UiFrame.Start();

    /// <summary>Something that this rectangle's layout depends on has changed.</summary>
    public static void Changed(RectTransform rect)
    {
        if (rect.Owner.IsTemplate || rect.Owner.IsForming)
            return;
        var top = HasController(rect) ? rect : null;
        for (var r = rect; r.Parent is RectTransform parent && HasGroup(parent); r = parent)
            top = parent;
        if (top is null || ReferenceEquals(top, root) || top.IsLayoutQueued)
            return;
        top.IsLayoutQueued = true;
        queue.Add(top);
    }

    /// <summary>The rectangle's size or presence has changed: its parent may have to arrange anew.</summary>
    internal static void ChildChanged(RectTransform rect)
    {
        if (!IsWriting && rect.Parent is RectTransform parent && HasGroup(parent))
            Changed(parent);
    }

    /// <summary>Arranges this rectangle and everything below it before the call returns.</summary>
    public static void Rebuild(RectTransform rect)
    {
        if (rect != null)
            Rebuild(rect, everything: true);
    }

    /// <summary>Arranges whatever is waiting for it.</summary>
    public static void Run()
    {
        for (int round = 0; round < MostRounds && queue.Count > 0; round++)
        {
            (queue, running) = (running, queue);
            if (running.Count > 1)
                running.Sort(static (a, b) => Depth(a).CompareTo(Depth(b)));
            foreach (var rect in running)
            {
                if (rect.IsDestroyed || !rect.IsLayoutQueued)
                    continue;
                try
                {
                    Rebuild(rect, everything: false);
                }
                catch (Exception e)
                {
                    Log.Exception(e, $"layout of {rect.Name}");
                }
            }
            running.Clear();
        }
    }

    static int Depth(RectTransform rect)
    {
        int depth = 0;
        for (var t = rect.IsDestroyed ? null : rect.Parent; t is not null; t = t.Parent)
            depth++;
        return depth;
    }

    static void Rebuild(RectTransform rect, bool everything)
    {
        var outer = root;
        root = rect;
        try
        {
            for (int axis = 0; axis < 2; axis++)
            {
                BeginPass(fresh: true);
                try
                {
                    Arrange(rect, axis, everything);
                }
                finally
                {
                    EndPass();
                }
            }
        }
        finally
        {
            root = outer;
        }
    }

    /// <summary>A first reader outside of any pass opens one of its own.</summary>
    internal static void BeginPass(bool fresh = false)
    {
        if (depth++ == 0 || fresh)
            Pass++;
    }

    internal static void EndPass() => depth--;

    internal static bool IsInPass => depth > 0;

    static void Arrange(RectTransform rect, int axis, bool everything)
    {
        bool any = everything;
        if (axis == 1)
            rect.IsLayoutQueued = false;
        var components = rect.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutSelfController { } self && components[i].Enabled)
            {
                self.Arrange(axis);
                any = true;
            }
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController and not ILayoutSelfController && components[i].Enabled)
            {
                ((ILayoutController)components[i]).Arrange(axis);
                any = true;
            }
        if (!any)
            return;
        for (int i = 0; i < rect.ChildCount; i++)
            if (rect.GetChild(i) is RectTransform child && child.Owner.ActiveSelf)
                Arrange(child, axis, everything);
    }

    static bool HasController(RectTransform rect)
    {
        var components = rect.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController && components[i].Enabled)
                return true;
        return false;
    }

    static bool HasGroup(RectTransform rect)
    {
        var components = rect.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController and not ILayoutSelfController && components[i].Enabled)
                return true;
        return false;
    }
}
