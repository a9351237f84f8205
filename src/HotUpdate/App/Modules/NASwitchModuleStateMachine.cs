/*
 * Switches pages by pausing the entry that goes and bringing up the one that comes. Start enters
 * the unload state, which enters the load state itself, so the whole switch is one nested call and
 * the callback runs before Start returns. The states share nothing but the machine's readonly
 * fields, and SwitchType decides which steps they take. Both entries must be non-null, since the
 * states also use them outside Try.
 */
using System;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// Push pauses from, then enters and resumes to. Pop pauses and leaves from, then resumes to.
/// Switch only pauses one and resumes the other. InnerReplace does all four steps. An entry that
/// has exited is entered again in each case.
/// </summary>
public enum SwitchSceneType { Push, Pop, Switch, InnerReplace }

public enum SwitchSceneState { UnloadLastScene, LoadTargetScene }

/// <summary>Moves from one entry to another. Both states run within <c>Start</c>.</summary>
public class NASwitchModuleStateMachine : StateMachine<SwitchSceneState>
{
    public readonly SwitchSceneType SwitchType;
    public readonly NABaseModuleEntry FromModuleEntry, ToModuleEntry;
    public readonly IModuleCommand Command;

    /// <summary>Runs once at the end, whatever failed.</summary>
    public readonly Action Callback;

    public NASwitchModuleStateMachine(SwitchSceneType switchType, NABaseModuleEntry from, NABaseModuleEntry to, IModuleCommand command, Action callback)
        : base(SwitchSceneState.UnloadLastScene)
    {
        (SwitchType, FromModuleEntry, ToModuleEntry, Command, Callback) = (switchType, from, to, command, callback);
        // The base constructor gets only the key of the first state, so both states have to be
        // added before Start.
        AddState(SwitchSceneState.UnloadLastScene, new NAUnloadLastSceneState(this));
        AddState(SwitchSceneState.LoadTargetScene, new NALoadTargetSceneState(this));
    }

    /// <summary>Within a host page, so nobody else tells the entries that they come and go from view.</summary>
    public bool IsInnerSwitchModule() => Command is InnerModulePushMsg or InnerModulePopMsg or InnerModuleReplaceMsg;
}

/// <summary>A failure of one step is logged and the next one follows.</summary>
public abstract class NASwitchState(NASwitchModuleStateMachine machine) : IState<SwitchSceneState>
{
    protected readonly NASwitchModuleStateMachine _stateMachine = machine;

    public SwitchSceneState StateType { get; set; }

    public bool CanEnter() => true;

    public abstract void Enter(params object[] args);

    public void Exit() { }

    public void Update() { }

    /// <summary>
    /// Hands the step to the entry together with the state it leads to; the first argument is true
    /// while RealExcuteFlag is off.
    /// </summary>
    protected static void Move(NABaseModuleEntry entry, ModuleEntryState state, Action step) =>
        entry.UpdateModuleState(!GameNAMgr.RealExcuteFlag, state, step);

    /// <summary>
    /// The message is built only after a failure, so its text costs nothing on the normal path.
    /// </summary>
    protected static void Try(Action step, Func<Exception, string> message)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            YLog.Error(message(e));
        }
    }
}

public class NAUnloadLastSceneState(NASwitchModuleStateMachine machine) : NASwitchState(machine)
{
    public override void Enter(params object[] args)
    {
        var from = _stateMachine.FromModuleEntry;
        if (_stateMachine.IsInnerSwitchModule())
            Try(
                () => Move(from, ModuleEntryState.Resume, from.OnInvisible),
                e => $"___ module stack OnInvisible error, from scene:{from.SceneName()}{e}");
        // Runs after OnInvisible, so an inner page first goes out of view and then pauses.
        Try(() => Move(from, ModuleEntryState.Initialized, from.Pause), e => e.ToString());
        from.LogStep("OnPause");
        if (_stateMachine.SwitchType is SwitchSceneType.Pop or SwitchSceneType.InnerReplace)
            Try(from.Leave, e => $"___ module stack OnExit error, from scene:{from.SceneName()}{e}");
        _stateMachine.Enter(SwitchSceneState.LoadTargetScene);
    }
}

public class NALoadTargetSceneState(NASwitchModuleStateMachine machine) : NASwitchState(machine)
{
    struct InnerChange
    {
        public string sceneName;
    }

    public override void Enter(params object[] args)
    {
        var to = _stateMachine.ToModuleEntry;
        // On Pop and Switch the target was entered earlier and is only resumed, unless it has
        // exited meanwhile.
        if (_stateMachine.SwitchType is SwitchSceneType.Push or SwitchSceneType.InnerReplace || to.HasExited)
            Try(
                () =>
                {
                    Move(to, ModuleEntryState.Initialized, to.Enter);
                    to.LogStep("OnEnter");
                },
                e => $"___ module stack OnEnter error, to scene:{to.SceneName()}{e}");
        Try(
            () =>
            {
                // These steps share one Try: if a listener throws here, the native event and
                // Resume are skipped, but OnVisible and the callback still follow.
                Messenger.Broadcast(MsgType.InnerSceneLoadComplete, _stateMachine.Command);
                NativeManager.SendNativeEvent("XEventUnityInnerModuleChange", new InnerChange { sceneName = to.SceneName() });
                Move(to, ModuleEntryState.Resume, to.Resume);
                to.LogStep("OnResume");
            },
            e => $"___ module stack SwitchCompleteState Enter Error. exception is: {e}");
        if (_stateMachine.IsInnerSwitchModule())
            Try(() => Move(to, ModuleEntryState.Visiable, to.OnVisible), e => e.ToString());
        _stateMachine.Callback?.Invoke();
    }
}
