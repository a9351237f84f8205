/*
 * Starts queued operations one at a time and keeps the current one in mWaiting. Enqueue starts an
 * idle queue itself; otherwise OnCompleted moves on through Next, and runs the callbacks when
 * nothing is left or the awaited operation has failed. Enqueue leaves a failed mWaiting in place,
 * so futures added after it are kept unrun.
 */
using System;
using System.Collections.Generic;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>Runs operations one after another. The first that fails stops the queue for good.</summary>
public class QueueCallbackWait : CallbackWait
{
    readonly Queue<TaskSystem.FutureCall> mFutures = new();
    ICallbackWait mWaiting;
    /// <summary>
    /// Hooks whose OnCompleted has yet to run. A future that itself calls Enqueue can add a second
    /// one; only the last to finish moves the queue on.
    /// </summary>
    int mSpine;

    public override bool IsDone
    {
        get
        {
            if (mWaiting != null && !mWaiting.IsDone)
                return false;
            return mWaiting is { IsValid: false } || mFutures.Count == 0;
        }
    }

    public override bool IsValid => mWaiting is not { IsDone: true } || mWaiting.IsValid;

    public void Enqueue(TaskSystem.FutureCall future)
    {
        if (future == null)
            return;
        mFutures.Enqueue(future);
        if (mWaiting != null && (!mWaiting.IsDone || !mWaiting.IsValid))
            return;
        mWaiting = Next();
        if (!mWaiting.IsDone)
            Hook();
    }

    void Hook()
    {
        // Counted first, since a wait that is over by now calls OnCompleted inside the
        // subscription.
        mSpine++;
        mWaiting.completed += OnCompleted;
    }

    ICallbackWait Next()
    {
        try
        {
            while (mFutures.TryDequeue(out var future))
            {
                var wait = future();
                if (!wait.IsDone)
                    return wait;
            }
            return CallbackWaitPlaceholder.Succeed;
        }
        catch (Exception e)
        {
            YLog.Error(e, "QueueCallbackWait OnCompleted");
            return CallbackWaitPlaceholder.Failed;
        }
    }

    void OnCompleted()
    {
        if (--mSpine > 0)
            return;
        if (!mWaiting.IsValid)
        {
            YLog.Error("QueueCallbackWait failed:" + mWaiting);
            CallAll();
            return;
        }
        mWaiting = Next();
        if (mSpine > 0)
            return;
        if (mWaiting.IsDone)
            CallAll();
        else
            Hook();
    }
}
