/*
 * Finds the components of an object that implement a handler interface and calls them. Find walks
 * up the parents to the nearest object with a live handler, Send calls all live handlers of one
 * object, and SendUpwards does one after the other. The static delegates below tie each interface
 * to its method, and callers choose the event by passing one.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Sends events to the components of an object.</summary>
public static class Handling
{
    /// <summary>
    /// Emptied lists for reuse. A handler may send events itself, so each Send under way takes its
    /// own list.
    /// </summary>
    static readonly Stack<List<Component>> spare = [];

    internal static readonly Action<IPointerEnter, PointerEvent> Enter = static (h, e) => h.OnPointerEnter(e);
    internal static readonly Action<IPointerExit, PointerEvent> Exit = static (h, e) => h.OnPointerExit(e);
    internal static readonly Action<IPointerDown, PointerEvent> Down = static (h, e) => h.OnPointerDown(e);
    internal static readonly Action<IPointerUp, PointerEvent> Up = static (h, e) => h.OnPointerUp(e);
    internal static readonly Action<IPointerClick, PointerEvent> Click = static (h, e) => h.OnPointerClick(e);
    internal static readonly Action<IPrepareDrag, PointerEvent> PrepareDrag = static (h, e) => h.OnPrepareDrag(e);
    internal static readonly Action<IBeginDrag, PointerEvent> BeginDrag = static (h, e) => h.OnBeginDrag(e);
    internal static readonly Action<IDrag, PointerEvent> Drag = static (h, e) => h.OnDrag(e);
    internal static readonly Action<IEndDrag, PointerEvent> EndDrag = static (h, e) => h.OnEndDrag(e);
    internal static readonly Action<IDrop, PointerEvent> Drop = static (h, e) => h.OnDrop(e);
    internal static readonly Action<IScroll, PointerEvent> Scroll = static (h, e) => h.OnScroll(e);
    /// <summary>
    /// Ignores the event, so callers may pass null for it, as SelectedObject does.
    /// </summary>
    internal static readonly Action<ISelect, PointerEvent> Select = static (h, _) => h.OnSelect();
    internal static readonly Action<IDeselect, PointerEvent> Deselect = static (h, _) => h.OnDeselect();

    /// <summary>Whether any live component of the object handles it. Who is live is settled before the first one is called.</summary>
    public static bool Send<T>(SceneObject target, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (target == null || !target.IsActive)
            return false;
        var handlers = spare.Count > 0 ? spare.Pop() : [];
        var components = target.Components;
        // Collected first, so handlers can add or remove components without upsetting the calls.
        for (int i = 0; i < components.Count; i++)
            if (components[i] is T && components[i].IsLive)
                handlers.Add(components[i]);
        // Settled before the calls: the answer is true even if a handler throws or is destroyed
        // before its turn.
        bool any = handlers.Count > 0;
        foreach (var handler in handlers)
        {
            if (handler.IsDestroyed)
                continue;
            // One handler's exception is logged and the rest still get the event; the list also
            // finds its way back to the spare ones.
            try
            {
                call((T)(object)handler, e);
            }
            catch (Exception x)
            {
                Log.Exception(x, $"{handler.GetType().Name} of {target.Name}");
            }
        }
        handlers.Clear();
        spare.Push(handlers);
        return any;
    }

    /// <summary>Sends to the nearest object upwards that handles it, and answers which that was.</summary>
    public static SceneObject SendUpwards<T>(SceneObject from, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        // Null when nothing upwards handles it; Send then answers false.
        var target = Find<T>(from);
        return Send(target, e, call) ? target : null;
    }

    /// <summary>The object itself or the nearest one above with a live component that handles it.</summary>
    public static SceneObject Find<T>(SceneObject from) where T : class
    {
        if (from == null)
            return null;
        for (var t = from.Transform; t is not null; t = t.Parent)
        {
            var components = t.Owner.Components;
            // Components that aren't live are passed over, so an object with only a switched-off
            // handler lets the event go on to its parents.
            for (int i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].IsLive)
                    return t.Owner;
        }
        return null;
    }
}
