/*
 * Keeps spare things on a stack: Allocate pops one, or calls make when there is none, and Recycle
 * resets a thing before it is pushed, so it is clean of its last use while it waits.
 */
using System;
using System.Collections.Generic;

/// <summary>Things to use again; the one given back last comes first.</summary>
public class SimpleObjectPool<T>
{
    readonly Stack<T> free = new();
    readonly Func<T> make;
    readonly Action<T> reset;

    public SimpleObjectPool(Func<T> make, Action<T> reset = null, int initialCount = 0)
    {
        (this.make, this.reset) = (make, reset);
        // These come straight from make and don't pass through reset.
        for (int i = 0; i < initialCount; i++)
            free.Push(make());
    }

    public int Count => free.Count;
    public T Allocate() => free.TryPop(out var known) ? known : make();

    public void Recycle(T thing)
    {
        reset?.Invoke(thing);
        free.Push(thing);
    }

    public void Clear(Action<T> onEach = null)
    {
        foreach (var thing in free)
            onEach?.Invoke(thing);
        free.Clear();
    }
}
