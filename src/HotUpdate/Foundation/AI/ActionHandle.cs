/*
 * Wraps an action so that callers can start, stop, read and release it without holding it
 * directly. The constructor hooks the completion callback onto the action and Release takes it off
 * again. In between, calls pass to the action, and a handle without one answers false or null, in
 * several methods with a logged error. Copies share the action, but each has its own fields, so
 * Release empties one copy only.
 */
using System;

namespace AI;

/// <summary>Names an action and the completion callback that came with it. Copy it freely.</summary>
public struct ActionHandle
{
    public static readonly ActionHandle Null = default;

    ActionBase mAction;
    Action mOnComplete;

    public ActionHandle(ActionBase action, Action onComplete)
    {
        mAction = action;
        mOnComplete = onComplete;
        if (action != null && onComplete != null)
            action.OnComplete += onComplete;
    }

    public readonly bool Valid => mAction != null;
    /// <summary>
    /// Done, Running, Success and Failure are false on an empty handle, so a false Failure alone
    /// does not mean success.
    /// </summary>
    public readonly bool Done => mAction is { Done: true };
    public readonly bool Running => mAction is { Running: true };
    public readonly bool Success => mAction is { Success: true };
    public readonly bool Failure => mAction is { Failure: true };

    public readonly bool Start()
    {
        if (!Check())
            return false;
        mAction.Start();
        return true;
    }

    public readonly void Stop() => mAction?.Stop();

    public void Release()
    {
        if (mAction != null)
        {
            // Taken off before Clear, so an action that is cached and handed out again does not
            // carry this callback into its next use.
            if (mOnComplete != null)
                mAction.OnComplete -= mOnComplete;
            mAction.Clear();
        }
        mAction = null;
        mOnComplete = null;
    }

    public readonly bool AddSubAction(ActionHandle handle)
    {
        if (!handle.Check())
            return false;
        // An empty handle fails this test too, hence the null-conditional call in the message.
        if (mAction is not ActionComposite composite)
        {
            YLog.Error("Can not add sub action to " + mAction?.GetType().Name);
            return false;
        }
        composite.AddSubAction(handle.mAction);
        return true;
    }

    public readonly ActionBase GetSubAction(int index)
    {
        if (!Check())
            return null;
        if (mAction is ActionComposite composite)
            return composite.GetSubAction(index);
        YLog.Error("Can not get sub action from " + mAction.GetType().Name);
        return null;
    }

    public readonly T GetArgs<T>() where T : ActionArgsBase
    {
        if (mAction != null)
            return mAction.GetArgs<T>();
        YLog.Error("Null action of ActionHandle");
        return null;
    }

    readonly bool Check()
    {
        if (mAction == null)
            YLog.Error("Invalid action handle");
        return mAction != null;
    }
}
