using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>Calls that come once, some seconds later, in the same place of the frame as tweens.</summary>
public static class Timers
{
    struct Call
    {
        public Action Action;
        public ExecutionContext Begun;
        public double At;
        public bool IsUnscaled;
        public int Id;
    }

    static readonly List<Call> waiting = [];
    static readonly List<Call> due = [];
    static int lastId;

    static Timers() => Loop.Add(FramePhase.Routines, Run);

    /// <summary>Answers an id to cancel it by.</summary>
    public static int After(float seconds, Action action, bool unscaled = false)
    {
        waiting.Add(new() { Action = action, Begun = ExecutionContext.Capture(), At = (unscaled ? Time.UnscaledNow : Time.Now) + seconds, IsUnscaled = unscaled, Id = ++lastId });
        return lastId;
    }

    public static void Cancel(int id)
    {
        waiting.RemoveAll(c => c.Id == id);
        Forget(c => c.Id == id);
    }

    /// <summary>Cancels every waiting call of this method on this object.</summary>
    public static void Cancel(Action action)
    {
        waiting.RemoveAll(c => c.Action == action);
        Forget(c => c.Action == action);
    }

    /// <summary>For tests: what one leaves for later isn't the next one's.</summary>
    public static void Clear() => waiting.Clear();

    /// <summary>One due in this very frame may still be cancelled by one before it.</summary>
    static void Forget(Predicate<Call> which)
    {
        for (int i = 0; i < due.Count; i++)
            if (which(due[i]))
                due[i] = default;
    }

    static void Run()
    {
        if (waiting.Count == 0)
            return;
        int kept = 0;
        for (int i = 0; i < waiting.Count; i++)
        {
            var call = waiting[i];
            if ((call.IsUnscaled ? Time.UnscaledNow : Time.Now) >= call.At - 1e-6)
                due.Add(call);
            else
                waiting[kept++] = call;
        }
        waiting.RemoveRange(kept, waiting.Count - kept);
        if (due.Count > 1)
            due.Sort(static (a, b) => a.At != b.At ? a.At.CompareTo(b.At) : a.Id.CompareTo(b.Id));
        for (int i = 0; i < due.Count; i++)
        {
            try
            {
                if (due[i].Action is { } action)
                    ExecutionContext.Run(due[i].Begun, static a => ((Action)a)(), action);
            }
            catch (Exception e)
            {
                Log.Exception(e, "timer");
            }
        }
        due.Clear();
    }
}
