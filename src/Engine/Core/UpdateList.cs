/*
 * Add and Remove keep the components sorted by Callbacks.Order, and Run calls them by index, so a
 * callback may change the list during the pass. For that, running and limit are shifted along with
 * every insert or removal.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>The components with one kind of per-frame callback, in the order of their class, then of their creation.</summary>
sealed class UpdateList(Func<Callbacks, Action<Component>> which)
{
    readonly List<Component> components = [];
    int running = -1;
    int limit;

    public void Add(Component component, Action<Component> callback)
    {
        if (callback == null)
            return;
        int at = components.Count;
        // Passing only strictly greater orders puts a newcomer behind its equals.
        while (at > 0 && components[at - 1].Callbacks.Order > component.Callbacks.Order)
            at--;
        components.Insert(at, component);
        if (at <= running)
            running++;
        // Before the limit, the pass grows by one. An insert at the limit itself waits for the
        // next Run.
        if (at < limit)
            limit++;
    }

    public void Remove(Component component, Action<Component> callback)
    {
        if (callback == null)
            return;
        int at = components.IndexOf(component);
        if (at < 0)
            return;
        components.RemoveAt(at);
        // When the running component goes, stepping back lets the loop's increment land on its
        // successor.
        if (at <= running)
            running--;
        if (at < limit)
            limit--;
    }

    public void Run()
    {
        limit = components.Count;
        for (running = 0; running < limit; running++)
        {
            var component = components[running];
            if (!component.IsLive || component.Callbacks.Start != null && (component.State & ComponentState.Started) == 0)
                continue;
            // A failing callback is logged, and the others still run.
            try
            {
                which(component.Callbacks)(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, component.GetType().Name);
            }
        }
        running = -1;
        limit = 0;
    }
}
