/*
 * Chains two operations: the end of first, failed or not, calls the future, whose wait then
 * completes this one. mFuture doubles as the pending mark, which End clears. A future that throws
 * or returns null ends the wait too, and IsValid stays true.
 */
using System;

namespace KivoroFramework.TaskControl;

/// <summary>Starts a second operation when the first is over, and completes with it.</summary>
public class FutureCalllbackWait : CallbackWait
{
    TaskSystem.FutureCall mFuture;

    public FutureCalllbackWait(ICallbackWait first, TaskSystem.FutureCall future)
    {
        // Stored before subscribing: if first is over already, CallFuture runs right inside the +=
        // below.
        mFuture = future;
        first.completed += CallFuture;
    }

    public override bool IsDone => mFuture == null;
    public override bool IsValid => true;

    void CallFuture()
    {
        ICallbackWait second = null;
        try
        {
            second = mFuture();
        }
        catch (Exception e)
        {
            TaskSystem.Report(e, "FutureCalllbackWait");
        }
        if (second != null)
            second.completed += End;
        else
            End();
    }

    void End()
    {
        mFuture = null;
        CallAll();
    }
}
