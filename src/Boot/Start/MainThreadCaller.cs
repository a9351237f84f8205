/*
 * Put collects actions under a lock, and Update moves them to a second list and runs them there in
 * the order they came. Once the program is quitting, both drop what they have.
 */
using System;
using System.Collections.Generic;
using Engine;
using framework.common;

namespace AppBoot;

/// <summary>Actions of any thread for the boot object's next update.</summary>
public static class MainThreadCaller
{
    /// <summary>
    /// Callers is shared between threads and only touched under its lock; Waiting has no lock, so
    /// Update must stay on one thread.
    /// </summary>
    static readonly List<Action> Callers = [], Waiting = [];
    static volatile bool _applicationQuitting;

    static MainThreadCaller() => TestReset.Register(static () =>
    {
        _applicationQuitting = false;
        lock (Callers)
            Callers.Clear();
        Waiting.Clear();
    });

    [StartHook(StartPhase.BeforeScene)]
    public static void Initialize() => Runtime.Quitting += static () => _applicationQuitting = true;

    public static void Put(Action action)
    {
        if (_applicationQuitting)
            return;
        lock (Callers)
            Callers.Add(action);
    }

    public static void Update()
    {
        lock (Callers)
        {
            if (!_applicationQuitting)
                Waiting.AddRange(Callers);
            Callers.Clear();
        }
        if (_applicationQuitting)
        {
            Waiting.Clear();
            return;
        }
        // Runs outside the lock, so an action may call Put: the new one waits in Callers for the
        // next update and leaves this loop's list unchanged.
        foreach (var action in Waiting)
        {
            try
            {
                action?.Invoke();
            }
            catch (Exception e)
            {
                YLog.Error(e, "MainThreadCaller Update");
            }
        }
        Waiting.Clear();
    }
}
