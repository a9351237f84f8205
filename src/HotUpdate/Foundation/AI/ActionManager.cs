/*
 * Runs actions through four passes of the app's loop and recycles them by class.
 * CreateActionInternal takes a cached instance or makes one, then initialises it; Add puts an
 * action in the list of its phase. Each pass over a list carries out pending stops, clears and
 * starts before updating, and moves cleared actions to the cache. Init hooks the passes up, and
 * Destroy only asks for the teardown that LateUpdate performs.
 */
using System;
using System.Collections.Generic;

namespace AI;

/// <summary>Makes actions, advances them and keeps cleared ones for the next of their class.</summary>
public class ActionManager
{
    /// <summary>
    /// Indexed by the phase cast to int, so the phases in use must lie within 0 to 3.
    /// </summary>
    readonly List<ActionBase>[] mRunningActions = [[], [], [], []];
    readonly Dictionary<Type, List<ActionBase>> mCachedActions = [];
    bool mWillDestroy, mEnable;

    public bool Init()
    {
        Enable(true);
        // An Init that comes before the next late run calls off a pending Destroy.
        mWillDestroy = false;
        return true;
    }

    public void Enable(bool enable)
    {
        // Keeps the callbacks from being registered twice when Init runs on an enabled manager.
        if (mEnable == enable)
            return;
        mEnable = enable;
        if (enable)
        {
            AppEntry.RegisterUpdate(Update);
            AppEntry.RegisterFixedUpdate(FixedUpdate);
            AppEntry.RegisterLateUpdate(LateUpdate);
            AppEntry.RegisterLateFixedUpdate(LateFixedUpdate);
        }
        else
        {
            AppEntry.UnRegisterUpdate(Update);
            AppEntry.UnRegisterFixedUpdate(FixedUpdate);
            AppEntry.UnRegisterLateUpdate(LateUpdate);
            AppEntry.UnRegisterLateFixedUpdate(LateFixedUpdate);
        }
    }

    /// <summary>At the end of the next late run.</summary>
    public void Destroy() => mWillDestroy = true;

    public ActionHandle CreateAction(Type type, object target, bool autoRelease = false, Action onComplete = null) =>
        new(CreateActionInternal(type, target, autoRelease), onComplete);

    public ActionBase CreateActionInternal(Type type, object target, bool autoRelease)
    {
        ActionBase action;
        if (mCachedActions.TryGetValue(type, out var cached) && cached.Count > 0)
        {
            action = cached[^1];
            cached.RemoveAt(cached.Count - 1);
        }
        else
        {
            // Needs a public parameterless constructor; a type not derived from ActionBase fails
            // the cast.
            action = (ActionBase)Activator.CreateInstance(type);
        }
        action.Init(this, target, autoRelease);
        return action;
    }

    internal void Add(ActionBase action) => mRunningActions[(int)action.UpdatePhase].Add(action);

    void Update() => UpdateActions(EActionUpdatePhase.Update);

    void FixedUpdate() => UpdateActions(EActionUpdatePhase.FixedUpdate);

    void LateFixedUpdate() => UpdateActions(EActionUpdatePhase.LateFixedUpdate);

    void LateUpdate()
    {
        UpdateActions(EActionUpdatePhase.LateUpdate);
        // Done after the pass, since DestroyImmediate empties the lists that a pass walks through.
        if (mWillDestroy)
            DestroyImmediate();
    }

    // What is made during a pass takes part in the next one.
    void UpdateActions(EActionUpdatePhase phase)
    {
        var actions = mRunningActions[(int)phase];
        // Taken once, so actions added meanwhile lie beyond it. Of three actions, clearing the one
        // at index 1 lowers i to 0 and count to 2; the next turn looks at index 1 again, where the
        // third has moved.
        int count = actions.Count;
        for (int i = 0; i < count; i++)
        {
            var action = actions[i];
            if (action.WillStop)
                action.StopImmediate();
            if (action.WillClear)
            {
                actions.RemoveAt(i--);
                count--;
                action.ClearImmediate();
                CacheAction(action);
                continue;
            }
            if (action.WillStart)
                action.StartImmediate();
            action.Update(Time.Delta);
        }
    }

    // The parts of a composite are cleared, and come here, by their own way.
    void CacheAction(ActionBase action)
    {
        if (!mCachedActions.TryGetValue(action.GetType(), out var cached))
            mCachedActions.Add(action.GetType(), cached = []);
        // The parts list is emptied only now, after ClearImmediate, so that a composite reused
        // from the cache does not start with old parts.
        cached.Add(action);
        (action as ActionComposite)?.ClearSubAction();
    }

    void DestroyImmediate()
    {
        Enable(false);
        foreach (var actions in mRunningActions)
        {
            foreach (var action in actions)
                action.ClearImmediate();
            actions.Clear();
        }
        mCachedActions.Clear();
        mWillDestroy = false;
    }
}
