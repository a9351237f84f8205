using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Host.Bridge;

/// <summary>
/// Keeps all of the phone app on the main thread: what resumes after an await runs in the next <see cref="Run"/>,
/// and delays follow the phone's clock, which a test may set.
/// </summary>
public sealed class HostLoop(TimeProvider clock, Action<string> log) : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Work, object State)> ready = new();
    readonly PriorityQueue<TaskCompletionSource, (TimeSpan Due, long Order)> waits = new();
    readonly long start = clock.GetTimestamp();
    long order;

    public TimeSpan Now => clock.GetElapsedTime(start);

    public override void Post(SendOrPostCallback work, object state) => ready.Enqueue((work, state));

    public override void Send(SendOrPostCallback work, object state) => throw new NotSupportedException();

    public override SynchronizationContext CreateCopy() => this;

    public Task Delay(double seconds)
    {
        var wait = new TaskCompletionSource();
        lock (waits) waits.Enqueue(wait, (Now + TimeSpan.FromSeconds(seconds), order++));
        return wait.Task;
    }

    /// <summary>Runs the work with awaits coming back to this loop.</summary>
    public void Within(Action work)
    {
        var before = Current;
        SetSynchronizationContext(this);
        try { work(); }
        finally { SetSynchronizationContext(before); }
    }

    /// <summary>Does what is due and what was posted.</summary>
    public void Run()
    {
        var before = Current;
        SetSynchronizationContext(this);
        try
        {
            while (NextDue() is { } wait) wait.SetResult();
            for (var left = 10_000; left > 0 && ready.TryDequeue(out var next); left--) Do(next.Work, next.State);
        }
        finally { SetSynchronizationContext(before); }
    }

    void Do(SendOrPostCallback work, object state)
    {
        try { work(state); }
        catch (Exception e) { log("A resumed task failed: " + e); }
    }

    TaskCompletionSource NextDue()
    {
        lock (waits)
            return waits.TryPeek(out _, out var first) && first.Due <= Now ? waits.Dequeue() : null;
    }
}
