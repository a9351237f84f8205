/*
 * Hands entries from producer threads to consumer threads in the order they came. One lock guards
 * the inner queue, and both sides wait on that same lock: Enqueue while the queue is full, Dequeue
 * while it is empty. Whatever changes the content pulses the lock, so that waiting threads test
 * their condition again. The Try methods and Peek return false instead of waiting for room or for
 * an entry.
 */
using System.Collections.Generic;
using System.Threading;

namespace KivoroFramework.Base;

/// <summary>A queue between threads. Bounded ones make producers wait; a bound of 0 or less means none.</summary>
public class ConcurrentQueue<T>(int maxCount)
{
    readonly Queue<T> queue = new();
    readonly object dataLock = new();
    readonly bool isBounded = maxCount > 0;

    public int MaxCount => maxCount;

    /// <summary>
    /// True only for the moment of the lock; other threads may have changed it before the caller
    /// looks.
    /// </summary>
    public int Count
    {
        get
        {
            lock (dataLock)
                return queue.Count;
        }
    }

    public bool Empty => Count == 0;

    public bool Full
    {
        get
        {
            lock (dataLock)
                return FullNotLock;
        }
    }

    /// <summary>For code that holds the lock.</summary>
    public bool FullNotLock => isBounded && queue.Count >= maxCount;

    public void Enqueue(T entry)
    {
        lock (dataLock)
        {
            // A loop, since another thread may take the room between the pulse and this one's
            // return from Wait, which gives up the lock meanwhile.
            while (FullNotLock)
                Monitor.Wait(dataLock);
            queue.Enqueue(entry);
            Monitor.PulseAll(dataLock);
        }
    }

    public T Dequeue()
    {
        lock (dataLock)
        {
            while (queue.Count == 0)
                Monitor.Wait(dataLock);
            var entry = queue.Dequeue();
            // Wakes all, because producers and consumers wait on one lock and a single pulse could
            // reach the wrong kind.
            Monitor.PulseAll(dataLock);
            return entry;
        }
    }

    public bool TryEnqueue(T entry)
    {
        lock (dataLock)
        {
            if (FullNotLock)
                return false;
            queue.Enqueue(entry);
            Monitor.PulseAll(dataLock);
            return true;
        }
    }

    public bool TryDequeue(out T entry)
    {
        lock (dataLock)
        {
            if (!queue.TryDequeue(out entry))
                return false;
            Monitor.PulseAll(dataLock);
            return true;
        }
    }

    public bool Peek(out T entry)
    {
        lock (dataLock)
            return queue.TryPeek(out entry);
    }

    public void Clear()
    {
        lock (dataLock)
        {
            queue.Clear();
            // Producers that waited for room can go on.
            Monitor.PulseAll(dataLock);
        }
    }
}
