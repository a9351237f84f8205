using System;
using System.Collections;

/// <summary>Runs the routines of code that is no component.</summary>
public class MonoManager : SingletonBehaviour<MonoManager>
{
    readonly WaitEndOfFrame _waitForEndOfFrame = new();

    /// <summary>Counts frame ends: with 1 it runs at the end of this frame, with 0 at once.</summary>
    public void DelayCall(int frame, Action action) => StartRoutine(Delay(frame, action));

    /// <summary>Game time; 0 or less calls at once.</summary>
    public void DelaySecondsCall(float seconds, Action action)
    {
        if (action == null)
            return;
        if (seconds <= 0)
            action();
        else
            StartRoutine(CoroutineUtility.YieldTimeIEnumerator(seconds, action));
    }

    IEnumerator Delay(int frame, Action action)
    {
        for (int i = 0; i < frame; i++)
            yield return _waitForEndOfFrame;
        action?.Invoke();
    }
}
