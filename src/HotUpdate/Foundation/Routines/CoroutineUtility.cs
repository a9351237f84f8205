using System;
using System.Collections;
using System.Collections.Generic;

public enum UserAuthorization { WebCam = 1, Microphone = 2 }

/// <summary>Starts routines on one shared component and waits for things in one call.</summary>
public static partial class CoroutineUtility
{
    static readonly Dictionary<EngineObject, Dictionary<string, Routine>> ExistingCoroutines = [];
    static readonly WaitFixedStep _waitForFixedUpdate = new();
    static readonly WaitEndOfFrame _waitForEndOfFrame = new();
    static MonoManager mono;

    static CoroutineUtility() => TestReset.Register(static () =>
    {
        mono = null;
        ExistingCoroutines.Clear();
    });

    static MonoManager Mono => ReferenceEquals(mono, null) ? mono = MonoManager.Instance : mono;

    public static Routine StartCoroutine(IEnumerator coroutine) => coroutine == null ? null : Mono.StartRoutine(coroutine);

    public static void StopCoroutine(Routine coroutine)
    {
        if (coroutine != null)
            Mono.StopRoutine(coroutine);
    }

    /// <summary>With stopExisting, ends the owner's earlier routine of that key first.</summary>
    public static void StartCoroutine(EngineObject owner, string key, IEnumerator coroutine, bool stopExisting = false)
    {
        if (Mono == null)
            return;
        if (!ExistingCoroutines.TryGetValue(owner, out var routines))
            ExistingCoroutines.Add(owner, routines = []);
        if (routines.Remove(key, out var existing) && stopExisting)
            Mono.StopRoutine(existing);
        routines[key] = Mono.StartRoutine(coroutine);
    }

    /// <summary>One after another, each to its end.</summary>
    public static Routine StartCoroutine(Action ac, params IEnumerator[] enumerators) => Mono.StartRoutine(YieldIEnumerators(ac, enumerators));

    public static Routine YieldTimeAction(float time, Action ac = null) => Mono.StartRoutine(YieldTimeIEnumerator(time, ac));
    public static Routine YieldNullAction(Action ac = null) => Mono.StartRoutine(YieldNullEnumerator(ac));
    public static Routine YieldFrameAction(int frame, Action ac = null) => Mono.StartRoutine(YieldFrameIEnumerator(frame, ac));
    public static Routine WaitForFixedUpdate(Action ac = null) => Mono.StartRoutine(WaitForFixedUpdateEnumerator(ac));
    public static Routine WaitStartCoroutine(Routine co, Action ac = null) => Mono.StartRoutine(WaitStartCoroutineEnumerator(co, ac));
    public static Routine WaitForEndOfFrame(Action ac = null) => Mono.StartRoutine(WaitForEndOfFrameEnumerator(ac));

    /// <summary>Real time.</summary>
    public static Routine WaitForSeconds(float time, Action ac = null) => Mono.StartRoutine(WaitForSecondsRealtimeEnumerator(time, ac));

    /// <summary>Cameras and microphones are the host's, which asks for them itself: here there is nothing to wait for.</summary>
    public static Routine RequestUserAuthorization(UserAuthorization authorization, Action ac) => YieldNullAction(ac);

    public static Routine AsyncOperation(Operation ao, Action ac = null) => Mono.StartRoutine(AsyncOperationEnumerator(ao, ac));

    /// <summary>Sends the request; it is released when the action returns, failed or not.</summary>
    public static Routine WebRequest(string uri, WebRequest request, Action<WebRequest> ac = null) =>
        Mono.StartRoutine(WebRequestEnumerator(uri, request, ac));
}
