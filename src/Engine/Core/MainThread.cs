using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>Brings work to the main thread: whatever is awaited there resumes there, once a frame, after the routines.</summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly MainThread instance = new(), visitors = new();
    static readonly Lock gate = new();
    static List<(SendOrPostCallback Call, object State)> waiting = [], running = [];
    static Thread thread;

    /// <summary>Its managed id; 0 before there is one.</summary>
    public static int Id => thread?.ManagedThreadId ?? 0;

    public static bool IsCurrent => Thread.CurrentThread == thread;

    /// <summary>Makes the calling thread the main one.</summary>
    public static void Adopt()
    {
        thread = Thread.CurrentThread;
        SetSynchronizationContext(instance);
    }

    /// <summary>Does what another loop of this thread calls for, such as the phone app's: what it awaits resumes here, not there.</summary>
    public static void Within<T>(Action<T> work, T argument)
    {
        var caller = Current;
        SetSynchronizationContext(visitors);
        try
        {
            work(argument);
        }
        finally
        {
            SetSynchronizationContext(caller);
        }
    }

    /// <summary>From any thread; runs in the next routine phase.</summary>
    public static void Post(Action action)
    {
        var begun = ExecutionContext.Capture();
        instance.Post(_ => ExecutionContext.Run(begun, static a => ((Action)a)(), action), null);
    }

    public override void Post(SendOrPostCallback call, object state)
    {
        lock (gate)
            waiting.Add((call, state));
    }

    public override void Send(SendOrPostCallback call, object state)
    {
        if (IsCurrent)
        {
            call(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try
            {
                call(state);
            }
            finally
            {
                done.Set();
            }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal static void Run()
    {
        // Continuations may post further ones that are already due; a few rounds keep chains short.
        for (int round = 0; round < 8; round++)
        {
            lock (gate)
            {
                if (waiting.Count == 0)
                    return;
                (waiting, running) = (running, waiting);
            }
            foreach (var (call, state) in running)
            {
                try
                {
                    call(state);
                }
                catch (Exception e)
                {
                    Log.Exception(e, "asynchronous work");
                }
            }
            running.Clear();
        }
    }
}
