/*
 * Defines the life cycle of pooled or single actions that a manager drives. Init binds an action
 * to its manager and target and registers it there; Start, Stop and Clear only raise flags, and
 * the Immediate methods do the work. Update advances a running action through OnUpdate and raises
 * OnComplete at its end. Subclasses supply the On methods and reach their target and arguments
 * through typed getters.
 */
using System;

namespace AI;

public enum EActionStatus { None, Running, Success, Failure }

/// <summary>When an action is advanced.</summary>
public enum EActionUpdatePhase { Update, FixedUpdate, LateUpdate, LateFixedUpdate, Num }

public abstract class ActionArgsBase
{
    /// <summary>Back to zero, for the next use.</summary>
    public abstract void Clear();
}

/// <summary>
/// A unit of behaviour: started, advanced every frame until it succeeds or fails, stopped or cleared.
/// Start, Stop and Clear are wishes that the next pass of its manager carries out.
/// </summary>
public abstract class ActionBase
{
    /// <summary>
    /// A frame time of zero or less counts as this, so ElapsedTime grows with every update of a
    /// running action.
    /// </summary>
    const float ShortestStep = 0.001f;

    protected object mTarget;
    protected ActionArgsBase mArgs;
    internal bool WillClear, WillStop, WillStart;

    /// <summary>
    /// Raised from Update on success and on failure alike, but not when OnStart refuses or the
    /// action is stopped. Subscribers stay through restarts until the action is cleared.
    /// </summary>
    public event Action OnComplete;

    public EActionStatus Status { get; protected set; }
    public float ElapsedTime { get; private set; }
    public float DeltaTime { get; private set; }
    public bool AutoRelease { get; private set; }
    public ActionManager mManager { get; private set; }

    public bool Running => Status == EActionStatus.Running;
    public bool Success => Status == EActionStatus.Success;
    public bool Failure => Status == EActionStatus.Failure;
    public bool Done => Success || Failure;

    public abstract EActionUpdatePhase UpdatePhase { get; }

    public virtual bool OnStart() => true;
    public virtual void OnStop() { }
    public virtual void OnInit() { }
    public abstract void OnDestroy();
    public abstract EActionStatus OnUpdate();

    public void Init(ActionManager manager, object target, bool autoRelease)
    {
        mManager = manager;
        mTarget = target;
        // Flags are reset before OnInit, so a Start called in there is kept. The manager gets the
        // action last, when it is fully set up.
        WillClear = WillStop = WillStart = false;
        AutoRelease = autoRelease;
        OnInit();
        manager.Add(this);
    }

    public void Start() => WillStart = true;
    public void Stop() => WillStop = true;
    public void Clear() => WillClear = true;

    /// <summary>False only for a cleared action; one that refuses to start has failed.</summary>
    public bool StartImmediate()
    {
        if (WillClear)
        {
            YLog.Error($"Action {GetType().Name} has not inited");
            return false;
        }
        ElapsedTime = 0;
        Status = OnStart() ? EActionStatus.Running : EActionStatus.Failure;
        // Cleared after OnStart, so a Stop or Start asked for inside OnStart has no effect.
        WillStop = WillStart = false;
        return true;
    }

    public void StopImmediate()
    {
        // A finished action keeps its Success or Failure. For a running one OnStop is called while
        // the status still says Running.
        if (!Running)
            return;
        OnStop();
        Status = EActionStatus.None;
        WillStop = false;
    }

    public void ClearImmediate()
    {
        // Comes first because OnDestroy may still need target, arguments and manager. OnStop is
        // not called from here, and the arguments object is emptied but kept for the next use.
        OnDestroy();
        mTarget = null;
        mArgs?.Clear();
        Status = EActionStatus.None;
        OnComplete = null;
        mManager = null;
        WillClear = WillStop = WillStart = false;
    }

    public EActionStatus Update(float deltaTime)
    {
        if (!Running)
            return Status;
        DeltaTime = Math.Max(deltaTime, ShortestStep);
        ElapsedTime += DeltaTime;
        var result = OnUpdate();
        // OnUpdate may itself have stopped or cleared the action; its result is then dropped, and
        // the status set meanwhile stands.
        if (Running)
            Status = result;
        if (Done)
            OnComplete?.Invoke();
        // Read after the event, so a handler that restarts the action makes this return Running.
        return Status;
    }

    /// <summary>For constructors: the record stays with the object.</summary>
    protected T CreateArgs<T>() where T : ActionArgsBase, new()
    {
        var args = new T();
        mArgs = args;
        return args;
    }

    public T GetArgs<T>() where T : ActionArgsBase => As<T>(mArgs, "args");

    public T GetTarget<T>() where T : class => As<T>(mTarget, "target");

    T As<T>(object value, string what) where T : class
    {
        // A missing or wrongly typed value is logged and comes back as null, so callers must be
        // ready for null.
        if (value is T typed)
            return typed;
        YLog.Error(value == null ? $"Action {GetType().Name} {what} is null" : $"Action {GetType().Name} {what} is {value.GetType().Name} not {typeof(T)}");
        return null;
    }
}
