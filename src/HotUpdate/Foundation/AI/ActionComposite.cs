/*
 * Groups actions under one action, and supplies a timed wait to run beside them. The base keeps
 * the parts in the order they were added and clears them when it is destroyed itself. ActionSpawn
 * starts them together and then only polls whether one still runs; the parts do their own work
 * under the manager.
 */
using System.Collections.Generic;

namespace AI;

/// <summary>Starts, stops and watches others, which their manager advances like any action.</summary>
public class ActionComposite : ActionBase
{
    protected readonly List<ActionBase> mSubActions = [];

    public override EActionUpdatePhase UpdatePhase => EActionUpdatePhase.Update;

    public int SubActionCount => mSubActions.Count;

    public void AddSubAction(ActionBase action) => mSubActions.Add(action);

    public ActionBase GetSubAction(int index)
    {
        // Cast to uint, -1 becomes 4294967295, so one comparison turns away negative and too large
        // indexes.
        if ((uint)index < (uint)mSubActions.Count)
            return mSubActions[index];
        YLog.Error($"Invalid sub action index {index}");
        return null;
    }

    public void ClearSubAction() => mSubActions.Clear();

    public override void OnDestroy()
    {
        foreach (var action in mSubActions)
            action.Clear();
    }

    public override EActionStatus OnUpdate() => EActionStatus.Failure;
}

/// <summary>All side by side; over when none runs any more, however they ended.</summary>
public sealed class ActionSpawn : ActionComposite
{
    /// <summary>
    /// TrueForAll stops at the first part that refuses, leaving later ones unstarted; with no parts
    /// it gives true, and OnUpdate then reports Success.
    /// </summary>
    public override bool OnStart() => mSubActions.TrueForAll(static a => a.StartImmediate());

    public override void OnStop()
    {
        foreach (var action in mSubActions)
            action.Stop();
    }

    public override EActionStatus OnUpdate() => mSubActions.Exists(static a => a.Running) ? EActionStatus.Running : EActionStatus.Success;
}

public class ActionWait : ActionBase
{
    public class Args : ActionArgsBase
    {
        public float Duration;

        public override void Clear() => Duration = 0;
    }

    readonly Args args;

    public ActionWait() => args = CreateArgs<Args>();

    public override EActionUpdatePhase UpdatePhase => EActionUpdatePhase.Update;

    public override void OnDestroy() { }

    /// <summary>
    /// With Duration 2, an ElapsedTime of 1.9 is still Running and 2 is Success.
    /// </summary>
    public override EActionStatus OnUpdate() => ElapsedTime < args.Duration ? EActionStatus.Running : EActionStatus.Success;
}
