using System;
using System.Collections.Generic;

public interface IReference
{
    /// <summary>Called when it goes back to the pool.</summary>
    void Clear();
}

/// <summary>Objects that are used again, the one released first goes out first.</summary>
public static class ReferencePool
{
    static readonly Dictionary<Type, Queue<IReference>> released = [];

    static ReferencePool() => TestReset.Register(released.Clear);

    public static T Acquire<T>() where T : class, IReference, new() =>
        released.TryGetValue(typeof(T), out var queue) && queue.TryDequeue(out var reference) ? (T)reference : new T();

    public static void Release(IReference reference)
    {
        reference.Clear();
        if (!released.TryGetValue(reference.GetType(), out var queue))
            released.Add(reference.GetType(), queue = []);
        queue.Enqueue(reference);
    }
}
