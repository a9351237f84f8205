using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

/// <summary>
/// What belongs to a page, panel, world or component and ends with it: listeners, services, frame callbacks, timers, routines and
/// answers that come late. Its owner ends it; after that nothing begins any more.
/// </summary>
public sealed partial class Lifetime
{
    readonly List<Action> undo = [];
    CancellationTokenSource source;

    public bool HasEnded { get; private set; }

    /// <summary>Cancelled at the end. For whatever takes a token.</summary>
    public CancellationToken Token
    {
        get
        {
            if (source == null)
            {
                source = new();
                if (HasEnded)
                    source.Cancel();
            }
            return source.Token;
        }
    }

    /// <summary>Runs at the end, the latest first; at once when that has come already.</summary>
    public void OnEnd(Action action)
    {
        if (HasEnded)
            action();
        else
            undo.Add(action);
    }

    /// <summary>Only owners call this. Nothing happens the second time.</summary>
    public void End()
    {
        if (HasEnded)
            return;
        HasEnded = true;
        Try(() => source?.Cancel());
        while (undo.Count > 0)
        {
            var last = undo[^1];
            undo.RemoveAt(undo.Count - 1);
            Try(last);
        }
    }

    /// <summary>A shorter life within this one: whoever asked for it may end it before.</summary>
    public Lifetime Part()
    {
        var part = new Lifetime();
        OnEnd(part.End);
        part.OnEnd(() => undo.Remove(part.End));
        return part;
    }

    /// <summary>For a wish that replaces the one before, such as another person or another search: answers to the former come too late.</summary>
    public Lifetime Instead(ref Lifetime former)
    {
        former?.End();
        return former = Part();
    }

    static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            YLog.Error(e, "Lifetime");
        }
    }

    public void EachFrame(Action action) => Pair(() => AppEntry.RegisterUpdate(action), () => AppEntry.UnRegisterUpdate(action));

    public void EachLateFrame(Action action) =>
        Pair(() => AppEntry.RegisterLateUpdate(action), () => AppEntry.UnRegisterLateUpdate(action));

    /// <summary>After some seconds of game time.</summary>
    public Routine After(float seconds, Action action) => Run(CoroutineUtility.YieldTimeIEnumerator(seconds, action));

    public Routine AfterFrames(int frames, Action action) => Run(CoroutineUtility.YieldFrameIEnumerator(frames, action));

    /// <summary>Runs the first step at once. Null after the end.</summary>
    public Routine Run(IEnumerator steps)
    {
        if (HasEnded)
            return null;
        Routine routine = null;
        Action stop = () => routine?.Stop();
        undo.Add(stop);
        routine = CoroutineUtility.StartCoroutine(Steps(steps, stop));
        if (HasEnded)
            routine.Stop();
        return routine;
    }

    IEnumerator Steps(IEnumerator steps, Action stop)
    {
        try
        {
            yield return steps;
        }
        finally
        {
            undo.Remove(stop);
        }
    }

    /// <summary>For answers that may come late: the same action, which does nothing after the end.</summary>
    public Action Guard(Action action) => () =>
    {
        if (!HasEnded)
            action();
    };

    public Action<T> Guard<T>(Action<T> action) => value =>
    {
        if (!HasEnded)
            action(value);
    };

    /// <summary>Begins something now and ends it with this life. Neither happens after the end.</summary>
    public void Pair(Action begin, Action end)
    {
        if (HasEnded)
            return;
        begin();
        undo.Add(end);
    }
}
