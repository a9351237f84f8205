/*
 * Pairs a set, which tells whether a handler is known, with a delegate, which is what gets called.
 * Both change together. Delegates are immutable, so Invoke goes through the list as it stood when
 * the call began.
 */
using System;
using System.Collections.Generic;

/// <summary>Holds each handler once. What a handler adds or removes counts from the next time on.</summary>
public class SafeEvent
{
    readonly HashSet<Action> _actions = [];
    Action _event;

    public void Add(Action handler)
    {
        // False for a handler already held, which is then not chained a second time.
        if (_actions.Add(handler))
            _event += handler;
    }

    public void Remove(Action handler)
    {
        if (_actions.Remove(handler))
            _event -= handler;
    }

    public void Invoke() => _event?.Invoke();
}

public class SafeEvent<T>
{
    readonly HashSet<Action<T>> _actions = [];
    Action<T> _event;

    public void Add(Action<T> handler)
    {
        if (_actions.Add(handler))
            _event += handler;
    }

    public void Remove(Action<T> handler)
    {
        if (_actions.Remove(handler))
            _event -= handler;
    }

    public void Invoke(T value) => _event?.Invoke(value);

    public void Clear()
    {
        // Both must be emptied: a handler left in the set could not be added again.
        _actions.Clear();
        _event = null;
    }
}
