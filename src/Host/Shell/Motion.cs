/*
 * Keeps a list of running motions and moves them on by the time given to Step. Spring, Ease and
 * Each add a Run whose own Step answers whether it goes on; After is an Ease that sets nothing.
 * Adding one first ends the run of the same owner and name through Take. Ended runs are only
 * marked and leave the list at the end of Step, so callbacks may start and stop motions while it
 * loops.
 */
using System;
using System.Collections.Generic;

namespace Host.Shell;

/// <summary>Everything that moves by itself. A new motion of the same owner and name replaces the one before.</summary>
public sealed class Motion
{
    readonly List<Run> runs = [];

    sealed class Run
    {
        public object Owner;
        public string Name;
        public Func<float, bool> Step;
        public Action Done;
        /// <summary>
        /// Used by Spring alone. They live on the run and not in its closure, so that a following
        /// spring can take over the speed.
        /// </summary>
        public float Value, Speed;
        public bool Ended;
    }

    /// <summary>
    /// A stopped run still counts until the next Step has removed it.
    /// </summary>
    public bool Idle => runs.Count == 0;

    /// <summary>Moves like a weight on a spring: <paramref name="seconds"/> until it is near, damping under 1 swings over.</summary>
    public void Spring(object owner, string name, float from, Action<float> set, float to, float seconds = 0.35f, float damping = 1, float speed = 0, Action done = null)
    {
        var before = Take(owner, name);
        // Unless a speed is given, the replaced run's speed carries over, so a new target bends
        // the movement instead of halting it.
        var run = new Run { Owner = owner, Name = name, Value = from, Speed = before != null && speed == 0 ? before.Speed : speed, Done = done };
        // The square of the angular frequency: 0.35 seconds give about 18 squared, or 322, and a
        // drag of about 36 at damping 1. The lower limit prevents a division by zero.
        var pull = MathF.Pow(2 * MathF.PI / Math.Max(seconds, 0.01f), 2);
        var drag = 2 * damping * MathF.Sqrt(pull);
        run.Step = time =>
        {
            // Small steps keep stiff springs from blowing up: 0.01 seconds are taken as 0.004,
            // 0.004 and 0.002. After a long pause only 0.1 seconds count.
            for (var left = Math.Min(time, 0.1f); left > 0; left -= 0.004f)
            {
                var step = Math.Min(left, 0.004f);
                run.Speed += ((to - run.Value) * pull - run.Speed * drag) * step;
                run.Value += run.Speed * step;
            }
            var size = Math.Max(Math.Abs(to - from), 0.001f);
            // Both must hold, since a swinging spring passes its target at speed. From 0 to 100 it
            // rests within 0.2 of the target and below 5 per second.
            var still = Math.Abs(run.Value - to) < size * 0.002f && Math.Abs(run.Speed) < size * 0.05f;
            set(still ? to : run.Value);
            return !still;
        };
        runs.Add(run);
    }

    /// <summary>Moves from one value to another along a curve.</summary>
    public void Ease(object owner, string name, float from, Action<float> set, float to, float seconds, Action done = null, float delay = 0, Func<float, float> curve = null)
    {
        Take(owner, name);
        // Negative while the delay lasts; set is not called before it reaches 0.
        var time = -delay;
        curve ??= Out;
        runs.Add(new Run
        {
            Owner = owner, Name = name, Done = done,
            Step = passed =>
            {
                time += passed;
                if (time < 0) return true;
                var part = seconds <= 0 ? 1 : Math.Min(1, time / seconds);
                set(from + (to - from) * curve(part));
                return part < 1;
            },
        });
    }

    /// <summary>Calls back after a while.</summary>
    public void After(object owner, string name, float seconds, Action then) => Ease(owner, name, 0, _ => { }, 1, seconds, then);

    /// <summary>Calls every frame until it answers false.</summary>
    public void Each(object owner, string name, Func<float, bool> step)
    {
        Take(owner, name);
        runs.Add(new Run { Owner = owner, Name = name, Step = step });
    }

    public void Stop(object owner, string name) => Take(owner, name);

    /// <summary>
    /// Ends the owner's runs under whatever name, without calling their Done.
    /// </summary>
    public void Forget(object owner)
    {
        foreach (var run in runs)
            if (run.Owner == owner) run.Ended = true;
    }

    public bool Runs(object owner, string name) => runs.Exists(r => !r.Ended && r.Owner == owner && r.Name == name);

    Run Take(object owner, string name)
    {
        var run = runs.Find(r => !r.Ended && r.Owner == owner && r.Name == name);
        if (run != null) run.Ended = true;
        return run;
    }

    public void Step(float seconds)
    {
        // The count is taken beforehand, so runs added by a callback wait for the next Step.
        for (int i = 0, count = runs.Count; i < count; i++)
        {
            var run = runs[i];
            if (run.Ended || run.Step(seconds)) continue;
            // Marked before Done is called, so that Runs already answers false there and a
            // successor of the same name finds nothing to replace.
            run.Ended = true;
            run.Done?.Invoke();
        }
        runs.RemoveAll(r => r.Ended);
    }

    public static float Out(float t) => 1 - MathF.Pow(1 - t, 3);
}
