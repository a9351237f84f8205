/*
 * Gives a flow's nodes their lifecycle and their way to move the flow on. The manager puts itself
 * and the intent on a node, then calls the hooks, which record the state and open or end the Front
 * lifetime. Node code calls Push, Pop or Replace, which hand over to the manager only while this
 * node is its current one. An override of a hook that has a body here must call the base, or state
 * and lifetimes no longer match the flow.
 */
using System;

namespace KivoroFramework;

/// <summary>
/// None is the state of a node whose OnCreate hasn't run yet.
/// </summary>
public enum BusinessNodeState { None, Init, Running, Pause, Destroy }

/// <summary>One screen or step of a feature's flow. Only the node on top may push, pop and replace.</summary>
public abstract class BusinessNode<T>
{
    BusinessNodeIntent _intent;
    BusinessNodeState _currentState;

    public BusinessNodeManager<T> NodeManager;

    /// <summary>Until the node is destroyed.</summary>
    protected Lifetime Life { get; } = new();

    /// <summary>From each resume until the next pause.</summary>
    protected Lifetime Front { get; private set; } = new();

    public abstract T NodeType { get; }

    /// <summary>What the node was made with; a later intent comes through <see cref="OnNewIntent"/> only.</summary>
    public BusinessNodeIntent Intent => _intent;

    public BusinessNodeIntent GetIntent() => _intent;

    public void SetIntent(BusinessNodeIntent intent) => _intent = intent;

    public BusinessNodeState GetCurrentState() => _currentState;

    /// <summary>
    /// Compares by reference, so another node of the same type doesn't count. Without a manager, as
    /// in the node's constructor, the answer is false.
    /// </summary>
    public bool IsNodeActive() => NodeManager != null && ReferenceEquals(NodeManager.GetCurrentNode(), this);

    public virtual void OnCreate() => _currentState = BusinessNodeState.Init;
    /// <summary>
    /// Back to Init only for a moment: the manager calls OnResume right after it, which sets
    /// Running.
    /// </summary>
    public virtual void OnNewIntent(BusinessNodeIntent intent) => _currentState = BusinessNodeState.Init;
    public virtual void OnResume()
    {
        _currentState = BusinessNodeState.Running;
        // Ends the lifetime still held before a new one takes its place, so a resume without a
        // pause before it leaves none open. The first resume ends the one from the initializer,
        // and with it what OnCreate tied to Front.
        Front.End();
        Front = Life.Part();
    }

    public abstract void OnForeground();
    public abstract void OnBackground();
    public virtual void OnPause()
    {
        _currentState = BusinessNodeState.Pause;
        Front.End();
    }

    public virtual void OnDestroy() => _currentState = BusinessNodeState.Destroy;
    public abstract void Update();
    public virtual void OnDrawGizmos() { }

    public void Push(T nodeType, BusinessNodeIntent intent) => IfActive("push", () => NodeManager.Push(nodeType, intent));
    public void Pop() => IfActive("pop", () => NodeManager.Pop());
    public void Replace(T nodeType, BusinessNodeIntent intent) => IfActive("replace", () => NodeManager.Replace(nodeType, intent));

    internal void Destroy()
    {
        // Life ends after OnDestroy, so an override can still use it there, and the finally ends
        // it even when OnDestroy throws.
        try
        {
            OnDestroy();
        }
        finally
        {
            Life.End();
        }
    }

    void IfActive(string what, Action action)
    {
        // From any other node the request is dropped with a logged error and no exception, so the
        // caller isn't told.
        if (IsNodeActive())
            action();
        else
            YLog.Error($"You can't {what} a node from inactive node {this}.current active node is {NodeManager?.GetCurrentNode()}");
    }
}

/// <summary>A node that writes down each of its steps.</summary>
public abstract class LoggedNode<T> : BusinessNode<T>
{
    /// <summary>
    /// Set in OnCreate alone: a new intent for the same node doesn't make it young again.
    /// </summary>
    double created;

    /// <summary>Seconds since it was made.</summary>
    protected double Age => Time.Now - created;

    protected abstract void LogStep(string step);

    public override void OnCreate()
    {
        base.OnCreate();
        created = Time.Now;
        LogStep(nameof(OnCreate));
    }

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        LogStep(nameof(OnNewIntent));
    }

    public override void OnResume()
    {
        base.OnResume();
        LogStep(nameof(OnResume));
    }

    public override void OnForeground() => LogStep(nameof(OnForeground));
    public override void OnBackground() => LogStep(nameof(OnBackground));

    public override void OnPause()
    {
        base.OnPause();
        LogStep(nameof(OnPause));
    }

    public override void OnDestroy()
    {
        // The base comes first, so the state is already Destroy when the step is logged, while
        // Life hasn't ended yet.
        base.OnDestroy();
        LogStep(nameof(OnDestroy));
    }

    public override void Update() { }
}
