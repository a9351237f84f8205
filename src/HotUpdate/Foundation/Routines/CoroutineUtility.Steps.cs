/*
 * Builds enumerators that yield their waits and then call an optional action. Being iterators,
 * they do nothing until a runner first advances them; the starting methods of this class hand them
 * to MonoManager. The action is the routine's last step, so a routine stopped during its wait
 * never calls it.
 */
using System;
using System.Collections;

// The same waits as routines that are not started yet.
public static partial class CoroutineUtility
{
    public static IEnumerator YieldTimeIEnumerator(float time, Action ac = null)
    {
        // Not the type nested in CoroutineManager, which would log this one as unsupported and go
        // on without waiting.
        yield return new WaitSeconds(time);
        ac?.Invoke();
    }

    public static IEnumerator YieldNullEnumerator(Action ac = null)
    {
        yield return null;
        ac?.Invoke();
    }

    public static IEnumerator YieldFrameIEnumerator(int frame, Action ac = null)
    {
        // With 0 or less, the action runs on the first step without a wait.
        for (int i = 0; i < frame; i++)
            yield return null;
        ac?.Invoke();
    }

    public static IEnumerator YieldIEnumerators(Action ac, params IEnumerator[] enumerators)
    {
        foreach (var steps in enumerators)
            yield return steps;
        ac?.Invoke();
    }

    public static IEnumerator WaitForFixedUpdateEnumerator(Action ac = null)
    {
        yield return _waitForFixedUpdate;
        ac?.Invoke();
    }

    public static IEnumerator WaitStartCoroutineEnumerator(Routine co, Action ac = null)
    {
        yield return co;
        ac?.Invoke();
    }

    public static IEnumerator WaitForEndOfFrameEnumerator(Action ac = null)
    {
        yield return _waitForEndOfFrame;
        ac?.Invoke();
    }

    public static IEnumerator WaitForSecondsRealtimeEnumerator(float time, Action ac = null)
    {
        yield return new WaitRealSeconds(time);
        ac?.Invoke();
    }

    public static IEnumerator AsyncOperationEnumerator(Operation ao, Action ac = null)
    {
        yield return ao;
        ac?.Invoke();
    }

    public static IEnumerator WebRequestEnumerator(string uri, WebRequest requestType, Action<WebRequest> ac = null)
    {
        // Disposed when the routine ends, also if the action throws, so the action must not keep
        // the request.
        using var request = requestType;
        yield return request.Send();
        ac?.Invoke(request);
    }
}
