using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>A wait that a routine can yield; asked once a frame.</summary>
public interface IWait
{
    bool IsDone { get; }
}

/// <summary>Anything the engine does over frames: loads, requests.</summary>
public abstract class Operation : IWait
{
    public virtual bool IsDone { get; protected set; }

    public virtual float Progress => IsDone ? 1 : 0;
}

/// <summary>Seconds of game time.</summary>
public sealed class WaitSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>Seconds of real time.</summary>
public sealed class WaitRealSeconds(float seconds)
{
    public float Seconds => seconds;
}

/// <summary>Until the next fixed step is over.</summary>
public sealed class WaitFixedStep;

/// <summary>Until this frame has been drawn.</summary>
public sealed class WaitEndOfFrame;

/// <summary>
/// A running routine. Yield null for the next frame, one of the waits above, an <see cref="IWait"/>, another routine,
/// or an enumerator, which then runs to its end inside this one.
/// </summary>
public sealed class Routine : IWait
{
    internal readonly Component Host;
    readonly Stack<IEnumerator> outer = new();
    readonly ExecutionContext begun = ExecutionContext.Capture();
    IEnumerator steps;
    internal object Pending;
    internal double Due;
    internal int Since;

    internal Routine(Component host, IEnumerator steps)
    {
        Host = host;
        this.steps = steps;
    }

    public bool IsDone { get; private set; }

    public void Stop()
    {
        IsDone = true;
        (steps as IDisposable)?.Dispose();
        steps = null;
        while (outer.TryPop(out var s))
            (s as IDisposable)?.Dispose();
    }

    /// <summary>As whoever started it would: an <see cref="AsyncLocal{T}"/> is what it was then.</summary>
    internal void Step() => ExecutionContext.Run(begun, static routine => ((Routine)routine).Go(), this);

    void Go()
    {
        Pending = null;
        while (!IsDone)
        {
            bool more;
            var at = steps;
            try
            {
                more = at.MoveNext();
            }
            catch (Exception e)
            {
                Log.Exception(e, "routine");
                Stop();
                return;
            }
            if (IsDone)
                return;
            if (!more)
            {
                (at as IDisposable)?.Dispose();
                if (!outer.TryPop(out steps))
                    IsDone = true;
                continue;
            }
            var wait = at.Current;
            if (wait is IEnumerator inner and not IWait)
            {
                outer.Push(at);
                steps = inner;
                continue;
            }
            // A wait that can be stepped as a routine costs no frame when it is over already.
            if (wait is IEnumerator and IWait { IsDone: true })
                continue;
            Pending = wait;
            Since = Time.Frame;
            Due = wait switch
            {
                WaitSeconds s => Time.Now + s.Seconds,
                WaitRealSeconds s => Time.UnscaledNow + s.Seconds,
                _ => 0,
            };
            return;
        }
    }

    /// <summary>Whether it goes on in this frame's routine phase.</summary>
    internal bool IsDue => Pending switch
    {
        WaitFixedStep or WaitEndOfFrame => false,
        WaitSeconds => Since < Time.Frame && Time.Now >= Due - 1e-6,
        WaitRealSeconds => Since < Time.Frame && Time.UnscaledNow >= Due - 1e-6,
        IWait wait => Since < Time.Frame && wait.IsDone,
        _ => Since < Time.Frame,
    };
}

/// <summary>Steps every routine at its place of the frame.</summary>
static class Routines
{
    static readonly List<Routine> all = [];

    public static Routine Start(Component host, IEnumerator steps)
    {
        ArgumentNullException.ThrowIfNull(steps);
        var routine = new Routine(host, steps);
        host.State |= ComponentState.HasRoutines;
        all.Add(routine);
        routine.Step();
        return routine;
    }

    public static void StopAll(Component host)
    {
        if ((host.State & ComponentState.HasRoutines) == 0)
            return;
        host.State &= ~ComponentState.HasRoutines;
        for (int i = 0; i < all.Count; i++)
            if (ReferenceEquals(all[i].Host, host))
                all[i].Stop();
    }

    public static void Run()
    {
        int count = all.Count;
        for (int i = 0; i < count; i++)
            if (!all[i].IsDone && all[i].IsDue)
                all[i].Step();
        all.RemoveAll(static r => r.IsDone);
    }

    public static void RunFixedStep() => RunPending<WaitFixedStep>();

    public static void RunEndOfFrame() => RunPending<WaitEndOfFrame>();

    static void RunPending<T>()
    {
        int count = all.Count;
        for (int i = 0; i < count; i++)
            if (!all[i].IsDone && all[i].Pending is T)
                all[i].Step();
    }
}
