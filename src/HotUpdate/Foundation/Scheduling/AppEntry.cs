/*
 * Keeps static lists of callbacks and calls them when the matching entry point here is invoked.
 * The parameterless kinds go through Run, which works on a scratch copy and logs a callback's
 * exception so that the others still get their turn; the pause callbacks have a loop of their own.
 * Registering and unregistering touch only the lists, so a change made by a running callback shows
 * in the next run. The scratch list is shared by the parameterless kinds, so these calls belong on
 * one thread, and a callback must not itself call Update, FixedUpdate, LateUpdate or OnDrawGizmos.
 */
using System;
using System.Collections.Generic;

/// <summary>Calls for code that is no component: every frame, every fixed step, on pause. <see cref="Game"/> drives them.</summary>
public static class AppEntry
{
    public static readonly string GameNameSpace = "APP";

    static readonly List<Action> mOnUpdates = [], mOnFixedUpdates = [], mOnLateUpdates = [], mOnLateFixedUpdates = [], mOnDrawGizmos = [];
    static readonly List<Action<bool>> mOnApplicationPauses = [];
    /// <summary>
    /// Must be empty between runs, because Run appends to it and then calls everything it holds.
    /// </summary>
    static readonly List<Action> mTempInvokeActions = [];
    static readonly List<Action<bool>> mTempInvokeActionsWithParam = [];

    public static bool quit;

    /// <summary>
    /// The scratch lists need no reset here, as each run empties its own.
    /// </summary>
    static AppEntry() => TestReset.Register(static () =>
    {
        foreach (var list in new[] { mOnUpdates, mOnFixedUpdates, mOnLateUpdates, mOnLateFixedUpdates, mOnDrawGizmos })
            list.Clear();
        mOnApplicationPauses.Clear();
        quit = false;
        BuiltInVersionCode = 0;
    });

    public static int BuiltInVersionCode { get; set; }

    [Obsolete("Life.EachFrame takes the callback back by itself", DiagnosticId = "LIFE1")]
    public static void RegisterUpdate(Action action) => mOnUpdates.Add(action);
    /// <summary>
    /// Takes out one equal delegate: an action registered twice runs twice a frame and needs two
    /// calls here. Keep the registered delegate for this, since a lambda written out a second time
    /// isn't equal to the first.
    /// </summary>
    public static void UnRegisterUpdate(Action action) => mOnUpdates.Remove(action);
    public static void RegisterFixedUpdate(Action action) => mOnFixedUpdates.Add(action);
    public static void UnRegisterFixedUpdate(Action action) => mOnFixedUpdates.Remove(action);
    [Obsolete("Life.EachFrame takes the callback back by itself", DiagnosticId = "LIFE1")]
    public static void RegisterLateUpdate(Action action) => mOnLateUpdates.Add(action);
    public static void UnRegisterLateUpdate(Action action) => mOnLateUpdates.Remove(action);
    public static void RegisterLateFixedUpdate(Action action) => mOnLateFixedUpdates.Add(action);
    public static void UnRegisterLateFixedUpdate(Action action) => mOnLateFixedUpdates.Remove(action);
    public static void RegisterApplicationPause(Action<bool> action) => mOnApplicationPauses.Add(action);
    public static void UnRegisterApplicationPause(Action<bool> action) => mOnApplicationPauses.Remove(action);
    public static void RegisterOnDrawGizmos(Action action) => mOnDrawGizmos.Add(action);
    public static void UnRegisterOnDrawGizmos(Action action) => mOnDrawGizmos.Remove(action);

    public static void Update(float deltaTime) => Run(mOnUpdates);

    public static void FixedUpdate()
    {
        // Late fixed callbacks follow in the same step, so they see what all the fixed ones have
        // done.
        Run(mOnFixedUpdates);
        Run(mOnLateFixedUpdates);
    }

    public static void LateUpdate() => Run(mOnLateUpdates);

    public static void OnDrawGizmos() => Run(mOnDrawGizmos);

    public static void OnApplicationPause(bool pause)
    {
        // The same scheme as Run, repeated because these delegates take the pause state.
        mTempInvokeActionsWithParam.AddRange(mOnApplicationPauses);
        int count = mTempInvokeActionsWithParam.Count;
        for (int i = 0; i < count; i++)
        {
            try
            {
                mTempInvokeActionsWithParam[i](pause);
            }
            catch (Exception e)
            {
                YLog.Error(e.ToString());
            }
        }
        mTempInvokeActionsWithParam.Clear();
    }

    public static void OnApplicationFocus(bool focus) => YLog.Debug($"AppEntry focus {focus}");

    public static void OnApplicationQuit()
    {
        // Set when this notification arrives; Quit only asks the runtime and leaves the flag
        // alone.
        quit = true;
        YLog.Debug("AppEntry quit");
    }

    public static void Destroy() => YLog.Debug("AppEntry destroy");

    public static void Quit() => Runtime.Quit();

    // Runs a copy: what changes during a run counts from the next one.
    static void Run(List<Action> actions)
    {
        mTempInvokeActions.AddRange(actions);
        int count = mTempInvokeActions.Count;
        for (int i = 0; i < count; i++)
        {
            try
            {
                mTempInvokeActions[i]();
            }
            catch (Exception e)
            {
                YLog.Error(e.ToString());
            }
        }
        // Without this the next run, of whichever list, would call these actions again.
        mTempInvokeActions.Clear();
    }
}
