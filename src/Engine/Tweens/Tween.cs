using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

public enum LoopKind
{
    Restart,
    BackAndForth,

    /// <summary>Each round begins where the one before ended.</summary>
    Incremental,
}

/// <summary>
/// Something that changes over time. It plays by itself from the next step on, once a frame after the routines, and survives its end:
/// <see cref="Restart"/> plays it again. It ends silently when its target is destroyed.
/// </summary>
public abstract class Tween
{
    static readonly List<Tween> running = [];

    readonly ExecutionContext begun = ExecutionContext.Capture();

    /// <summary>At the end of the last round; not when killed without completing.</summary>
    public Action Completed;

    /// <summary>After each step.</summary>
    public Action Updated;

    /// <summary>At the end of each round.</summary>
    public Action RoundDone;

    public Action Killed;

    AnimationCurve curve;
    Ease ease = Ease.OutQuad;
    int created = Time.Frame;
    double clock;
    int round;
    bool isPaused, isRegistered;

    static Tween() => Loop.Add(FramePhase.Routines, StepAll);

    protected Tween() => Register();

    /// <summary>Changes a value from what it is when the delay is over. For numbers, vectors and colours.</summary>
    public static Tween To<T>(Func<T> get, Action<T> set, T end, float seconds) => new ValueTween<T>(get, set, end, seconds);

    /// <summary>Hands out values from the first to the second.</summary>
    public static Tween Between<T>(T from, T to, float seconds, Action<T> set) => new ValueTween<T>(from, to, seconds, set);

    /// <summary>What it changes. Its end is the tween's end.</summary>
    public EngineObject Target { get; private set; }

    public float Delay { get; private set; }

    /// <summary>Of one round.</summary>
    public abstract float Duration { get; }

    /// <summary>-1 for endless.</summary>
    public int Loops { get; private set; } = 1;

    public LoopKind LoopKind { get; private set; }

    public bool IsRelative { get; private set; }

    public bool IsUnscaled { get; private set; }

    /// <summary>Killed ones can't be played again.</summary>
    public bool IsKilled { get; private set; }

    public bool IsComplete { get; private set; }

    /// <summary>Neither paused nor at its end, delays included.</summary>
    public bool IsPlaying => !IsKilled && !IsComplete && !isPaused && Owner == null;

    /// <summary>The sequence that plays it.</summary>
    internal Sequence Owner;

    /// <summary>All rounds together, without the delay; infinite for an endless one.</summary>
    public float TotalDuration => Loops < 0 ? float.PositiveInfinity : Duration * Loops;

    public Tween SetDelay(float seconds)
    {
        Delay = MathF.Max(seconds, 0);
        return this;
    }

    public Tween SetEase(Ease ease)
    {
        this.ease = ease;
        curve = null;
        return this;
    }

    /// <summary>The curve's value at 0 to 1 is the way that is done.</summary>
    public Tween SetEase(AnimationCurve curve)
    {
        this.curve = curve;
        return this;
    }

    public Tween SetLoops(int loops, LoopKind kind = LoopKind.Restart)
    {
        Loops = loops < 0 ? -1 : Math.Max(loops, 1);
        LoopKind = kind;
        return this;
    }

    /// <summary>The end value counts from the start value.</summary>
    public Tween SetRelative(bool relative = true)
    {
        IsRelative = relative;
        return this;
    }

    /// <summary>Runs on while the game's time stands still.</summary>
    public Tween SetUnscaled(bool unscaled = true)
    {
        IsUnscaled = unscaled;
        return this;
    }

    public Tween SetTarget(EngineObject target)
    {
        Target = target;
        return this;
    }

    /// <summary>Takes the place of the handler before.</summary>
    public Tween OnComplete(Action action)
    {
        Completed = action;
        return this;
    }

    public Tween OnUpdate(Action action)
    {
        Updated = action;
        return this;
    }

    public Tween OnKill(Action action)
    {
        Killed = action;
        return this;
    }

    public void Pause() => isPaused = true;

    /// <summary>Goes on where it was paused.</summary>
    public void Play()
    {
        isPaused = false;
        if (!IsComplete)
            Register();
    }

    /// <summary>Puts everything to its start value at once and plays from there, delays included unless they are left out.</summary>
    public void Restart(bool includeDelay = true)
    {
        if (IsKilled)
            return;
        Rewind();
        clock = includeDelay ? 0 : Delay;
        created = Time.Frame;
        isPaused = false;
        Register();
    }

    /// <summary>Jumps to the end, handlers included. An endless one stays where it is.</summary>
    public void Complete()
    {
        if (IsKilled || IsComplete || Loops < 0 || float.IsInfinity(Duration))
            return;
        Seek(TotalDuration);
        Finish();
    }

    public void Kill(bool complete = false)
    {
        if (IsKilled)
            return;
        if (complete)
            Complete();
        IsKilled = true;
        Raise(Killed);
    }

    /// <summary>Ends all tweens of an object, those within sequences too. A scene object stands for all its components.</summary>
    public static int KillAll(EngineObject target, bool complete = false)
    {
        int count = 0;
        if (target is null)
            return count;
        for (int i = running.Count - 1; i >= 0; i--)
            count += running[i].KillFor(target, complete);
        return count;
    }

    internal virtual int KillFor(EngineObject target, bool complete)
    {
        if (IsKilled || IsComplete || !Concerns(target))
            return 0;
        Kill(complete);
        return 1;
    }

    bool Concerns(EngineObject target) =>
        ReferenceEquals(Target, target) || target is SceneObject && Target is Component c && ReferenceEquals(c.Owner, target);

    void Register()
    {
        if (isRegistered || Owner != null || IsKilled)
            return;
        isRegistered = true;
        running.Add(this);
    }

    static void StepAll()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (!tween.IsKilled && tween.Owner == null && !tween.isPaused)
                tween.Step(tween.IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        }
        int kept = 0;
        for (int i = 0; i < running.Count; i++)
        {
            var tween = running[i];
            if (tween.IsKilled || tween.IsComplete || tween.Owner != null)
                tween.isRegistered = false;
            else
                running[kept++] = tween;
        }
        running.RemoveRange(kept, running.Count - kept);
    }

    void Step(float delta)
    {
        if (Target is not null && Target.IsDestroyed)
        {
            Kill();
            return;
        }
        if (IsComplete)
            return;
        // What was made in this frame has seen nothing of it.
        if (created != Time.Frame)
            clock += delta;
        double time = clock - Delay;
        if (time < 0)
            return;
        bool ends = time >= TotalDuration;
        try
        {
            Seek(ends ? TotalDuration : time);
            Updated?.Invoke();
        }
        catch (Exception e)
        {
            Log.Exception(e, "tween");
            Kill();
        }
        if (ends && !IsKilled)
            Finish();
    }

    void Finish()
    {
        IsComplete = true;
        Raise(Completed);
    }

    void Raise(Action action)
    {
        if (action == null)
            return;
        try
        {
            ExecutionContext.Run(begun, static a => ((Action)a)(), action);
        }
        catch (Exception e)
        {
            Log.Exception(e, "tween");
        }
    }

    /// <summary>Shows the state at a time after the delay, all rounds counted.</summary>
    internal void Seek(double time)
    {
        float duration = Duration;
        if (float.IsInfinity(duration))
        {
            ShowEndless((float)time);
            return;
        }
        double rounds = duration > 0 ? time / duration : Loops;
        int at = (int)Math.Min(Math.Floor(rounds), Loops < 0 ? int.MaxValue : Loops - 1);
        float t = (float)Math.Min(rounds - at, 1);
        if (LoopKind == LoopKind.BackAndForth && (at & 1) != 0)
            t = 1 - t;
        if (at != round)
        {
            if (LoopKind != LoopKind.BackAndForth && at > round)
                WrapAround();
            bool done = at > round;
            round = at;
            if (done)
                Raise(RoundDone);
        }
        Show(curve != null ? curve.Evaluate(t) : Easing.Evaluate(ease, t), OuterRounds + (LoopKind == LoopKind.Incremental ? at : 0));
    }

    /// <summary>Back to the state before its first step.</summary>
    internal virtual void Rewind()
    {
        round = 0;
        IsComplete = false;
        clock = 0;
    }

    /// <summary>A further round begins at the start.</summary>
    protected virtual void WrapAround() { }

    /// <param name="way">0 at the start, 1 at the end, perhaps beyond in between.</param>
    /// <param name="rounds">Whole ways to add.</param>
    protected abstract void Show(float way, int rounds);

    /// <summary>For what holds an endless member: seconds instead of a part of the way.</summary>
    protected virtual void ShowEndless(float time) { }

    /// <summary>Rounds that an incremental sequence around it has done.</summary>
    internal int OuterRounds;

    /// <summary>Played by a sequence: whether it reached its end there.</summary>
    internal bool HasEnded;

    internal void SeekIn(float time)
    {
        if (IsKilled || Target is not null && Target.IsDestroyed)
            return;
        float total = TotalDuration;
        bool ends = time >= total;
        Seek(ends ? total : Math.Max(time, 0));
        Updated?.Invoke();
        if (!ends)
        {
            HasEnded = false;
        }
        else if (!HasEnded)
        {
            HasEnded = true;
            Raise(Completed);
        }
    }
}
