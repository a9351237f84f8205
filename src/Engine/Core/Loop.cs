/*
 * Drives a frame: Frame advances the clocks, then runs starts, fixed steps, updates, routines,
 * late updates and drawing in a fixed order, and destroys buried objects last. Each phase has
 * hooks, which run after the engine's own work where a phase has both, except in fixed steps and
 * at the end of the frame. Components come in through QueueStart and Register, and leave through
 * Unregister. Exceptions from hooks, starts and guarded callbacks are logged, so one failure
 * doesn't end the frame.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;

namespace Engine;

/// <summary>The places of a frame, in their order.</summary>
public enum FramePhase
{
    /// <summary>Messages from outside, input.</summary>
    Messages,
    Start,
    /// <summary>Once a fixed step, before the behaviours' own.</summary>
    FixedStep,
    Update,
    /// <summary>Routines and resumed awaits.</summary>
    Routines,
    /// <summary>Animation reaches the bones.</summary>
    Pose,
    Late,
    /// <summary>Canvas layout.</summary>
    Layout,
    Draw,
    EndOfFrame,
}

/// <summary>One frame of everything. The program calls <see cref="Frame"/> at the rate that <see cref="Runtime.TargetFrameRate"/> sets.</summary>
public static class Loop
{
    /// <summary>
    /// Bounds the catching up after a slow frame, so that slow fixed steps can't make each frame
    /// longer than the last.
    /// </summary>
    const int MostFixedSteps = 5;
    /// <summary>Seconds that pass in a frame at most, however long it took.</summary>
    public const float LongestDelta = 1 / 3f;


    // Replaced whole on change, so that a hook may add and remove hooks.
    static readonly Action[][] hooks = new Action[Enum.GetValues<FramePhase>().Length][];
    static readonly UpdateList fixedUpdates = new(c => c.FixedUpdate), updates = new(c => c.Update), lateUpdates = new(c => c.LateUpdate);
    static readonly List<Component> listeners = [];
    /// <summary>
    /// Two lists that swap roles in RunStarts: one collects while the other is walked.
    /// </summary>
    static List<Component> starts = [], starting = [];
    /// <summary>
    /// Game time not yet used up by fixed steps, carried from frame to frame.
    /// </summary>
    static double fixedTime;

    /// <summary>Runs once a frame at that phase, after those added before.</summary>
    public static void Add(FramePhase phase, Action action) => hooks[(int)phase] = [.. hooks[(int)phase] ?? [], action];

    public static void Remove(FramePhase phase, Action action)
    {
        // Takes out the first equal hook, or nothing if there is none. A phase already running
        // walks its old array, so a hook removed meanwhile may still be called once more.
        var list = new List<Action>(hooks[(int)phase] ?? []);
        list.Remove(action);
        hooks[(int)phase] = [.. list];
    }

    /// <summary>Awaited, goes on in the next frame's routine phase.</summary>
    public static FrameAwaitable NextFrame() => default;

    /// <summary>Seconds that the main thread needed for the last frame.</summary>
    public static float Spent { get; private set; }

    public static void Frame(double seconds)
    {
        long began = Stopwatch.GetTimestamp();
        float real = (float)Math.Max(seconds, 0);
        // Comes before all phases, because routines and frame awaits compare the frame they began
        // waiting in with this number.
        Time.Frame++;
        Time.UnscaledDelta = real;
        Time.UnscaledNow += real;
        // The cap applies before the scale: a 2 second hitch at scale 1 moves game time by 1/3
        // second, while the unscaled clock gets the full 2.
        float delta = Math.Min(real, LongestDelta) * Time.Scale;
        Time.Delta = delta;
        // A running average that moves a tenth of the way each frame: from 0.02, a delta of 0.03
        // gives 0.021. Zero means no value yet, so the first delta is taken whole.
        Time.SmoothDelta = Time.SmoothDelta == 0 ? delta : Time.SmoothDelta * 0.9f + delta * 0.1f;
        Time.Now += delta;

        Run(FramePhase.Messages);
        RunStarts();
        Run(FramePhase.Start);
        FixedSteps(delta);
        updates.Run();
        Run(FramePhase.Update);
        Routines.Run();
        FrameAwaitable.Run();
        MainThread.Run();
        Run(FramePhase.Routines);
        Run(FramePhase.Pose);
        lateUpdates.Run();
        Run(FramePhase.Late);
        Run(FramePhase.Layout);
        Run(FramePhase.Draw);
        Routines.RunEndOfFrame();
        Run(FramePhase.EndOfFrame);
        // After drawing and the last hooks, so an object passed to Destroy during the frame stays
        // usable until here.
        Graveyard.Run();
        Spent = (float)Stopwatch.GetElapsedTime(began).TotalSeconds;
    }

    static void FixedSteps(float delta)
    {
        fixedTime += delta;
        // With a fixed delta of 0.02, 0.05 seconds give 2 steps and leave 0.01. The small addition
        // keeps rounding from losing a step that is due, and may leave the remainder a hair below
        // zero.
        int steps = (int)(fixedTime / Time.FixedDelta + 1e-6);
        fixedTime -= steps * (double)Time.FixedDelta;
        if (steps == 0)
            return;
        // Code in a fixed step reads the step's length as Time.Delta; the frame's own value
        // returns after the loop.
        Time.Delta = Time.FixedDelta;
        // All due steps were subtracted above, so those beyond the limit are dropped: of 8 due, 5
        // run and 3 never do.
        for (int i = Math.Min(steps, MostFixedSteps); i > 0; i--)
        {
            Run(FramePhase.FixedStep);
            fixedUpdates.Run();
            Routines.RunFixedStep();
        }
        Time.Delta = delta;
    }

    static void RunStarts()
    {
        // What a start creates starts in the same phase.
        while (starts.Count > 0)
        {
            (starts, starting) = (starting, starts);
            foreach (var component in starting)
            {
                // Cleared even if the component is then skipped; one that is not live now needs
                // another QueueStart to be started.
                component.State &= ~ComponentState.Queued;
                if (component.IsDestroyed || !component.IsLive)
                    continue;
                // Set before the call, so a Start that throws still counts as started.
                component.State |= ComponentState.Started;
                try
                {
                    // A Start that is a routine returns its steps, and the first of them runs
                    // right here.
                    if (component.Callbacks.Start(component) is { } steps)
                        Routines.Start(component, steps);
                }
                catch (Exception e)
                {
                    Log.Exception(e, $"{component.GetType().Name}.Start");
                }
            }
            starting.Clear();
        }
    }

    static void Run(FramePhase phase)
    {
        if (hooks[(int)phase] is not { } list)
            return;
        foreach (var hook in list)
        {
            try
            {
                hook();
            }
            catch (Exception e)
            {
                Log.Exception(e, phase.ToString());
            }
        }
    }

    /// <summary>
    /// Does nothing for a null callback, so callers may pass one the component doesn't declare.
    /// </summary>
    internal static void Guard(Action<Component> callback, Component component, string name)
    {
        if (callback == null)
            return;
        try
        {
            callback(component);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"{component.GetType().Name}.{name}");
        }
    }

    internal static void QueueStart(Component component)
    {
        component.State |= ComponentState.Queued;
        starts.Add(component);
    }

    internal static void Register(Component component)
    {
        // Unregister tests the same callbacks to find the lists to leave, so they must not change
        // in between.
        var callbacks = component.Callbacks;
        fixedUpdates.Add(component, callbacks.FixedUpdate);
        updates.Add(component, callbacks.Update);
        lateUpdates.Add(component, callbacks.LateUpdate);
        if (callbacks.OnPause != null || callbacks.OnFocus != null || callbacks.OnQuit != null)
            listeners.Add(component);
    }

    internal static void Unregister(Component component)
    {
        var callbacks = component.Callbacks;
        fixedUpdates.Remove(component, callbacks.FixedUpdate);
        updates.Remove(component, callbacks.Update);
        lateUpdates.Remove(component, callbacks.LateUpdate);
        if (callbacks.OnPause != null || callbacks.OnFocus != null || callbacks.OnQuit != null)
            listeners.Remove(component);
    }

    internal static void Tell(Func<Callbacks, Action<Component, bool>> which, bool flag, string name)
    {
        // Walks a snapshot, as a callback may register or unregister components; those destroyed
        // or switched off by an earlier callback are passed over.
        foreach (var component in listeners.ToArray())
            if (component && component.IsLive && which(component.Callbacks) is { } call)
                Guard(c => call(c, flag), component, name);
    }

    internal static void TellQuit()
    {
        foreach (var component in listeners.ToArray())
            if (component && component.IsLive)
                Guard(component.Callbacks.OnQuit, component, "OnQuit");
    }
}
