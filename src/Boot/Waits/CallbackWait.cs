/*
 * Queues callbacks and runs them in the order they were added once the wait is over. One added
 * while IsDone is true runs at once and never enters the queue. Exceptions from callbacks are
 * logged on both paths, so they reach neither the subscriber nor the code that completes the wait.
 */
using System;
using System.Collections.Generic;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>Base of waits that complete by themselves: they turn IsDone true, then call <see cref="CallAll"/>.</summary>
public abstract class CallbackWait : CallbackWaitBase
{
    static readonly List<Action> sTemproary = [];

    Queue<Action> callbacks;

    public override event Action completed
    {
        add
        {
            if (value == null)
            {
                YLog.Error("CallbackWait empty callback");
            }
            else if (IsDone)
            {
                try
                {
                    value();
                }
                catch (Exception e)
                {
                    YLog.Error($"CallbackWait completed \n{e}");
                }
            }
            else
            {
                (callbacks ??= new()).Enqueue(value);
            }
        }
        remove
        {
            if (value == null || callbacks == null)
                return;
            // Takes out each copy of value, where a plain event would drop one: A, B, A minus A
            // leaves B.
            while (callbacks.TryDequeue(out var callback))
                if (callback != value)
                    sTemproary.Add(callback);
            foreach (var callback in sTemproary)
                callbacks.Enqueue(callback);
            sTemproary.Clear();
        }
    }

    /// <summary>Drops the callbacks unrun.</summary>
    public virtual void CancelCallback() => callbacks?.Clear();

    protected virtual void CallAll()
    {
        // IsDone is asked again each turn, since a callback may make the wait pending, as by
        // adding to a list; the rest then stay queued.
        while (callbacks is { Count: > 0 } && IsDone)
        {
            try
            {
                callbacks.Dequeue()();
            }
            catch (Exception e)
            {
                YLog.Error(e, "CallbackWait call all");
            }
        }
    }
}
