/*
 * Acts as a gate that its owner opens by calling Dispose; callbacks gathered until then run
 * together, and later ones run at once.
 */
using System;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>Completes when disposed.</summary>
public sealed class CallbackWaitDisposableBarrier : CallbackWaitBase, ICallbackWaitDisposable
{
    bool mDone;
    Action mCallback;

    public override bool IsDone => mDone;
    public override bool IsValid => true;

    public override event Action completed
    {
        add
        {
            if (mDone)
                Run(value);
            else
                mCallback += value;
        }
        remove => mCallback -= value;
    }

    public void Dispose()
    {
        // Set before Run, so that a callback which adds another finds the gate open and has it run
        // instead of stored.
        mDone = true;
        Run(mCallback);
    }

    static void Run(Action callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            YLog.Error(e, "CallbackWaitDisposableBarrier");
        }
    }
}
