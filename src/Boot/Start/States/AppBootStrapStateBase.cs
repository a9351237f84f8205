/*
 * Gives the start's states empty defaults and the machine they belong to. Run starts a state's
 * work as a coroutine and calls the next step when it ends.
 */
using System;
using System.Collections;
using AppBoot.AppBootStateMachine;
using KivoroFramework;
using KivoroFramework.TaskControl;

public abstract class AppBootStrapStateBase(AppBootStateMachine machine) : IState<AppBootStateMachine.StateType>
{
    protected readonly AppBootStateMachine _stateMachine = machine;

    public virtual AppBootStateMachine.StateType StateType { get; set; }
    public virtual bool CanEnter() => true;
    public virtual void Enter(params object[] args) { }
    public virtual void Exit() { }
    public virtual void Update() { }

    /// <summary>Runs over frames. The start-up never stops half-way: the next step follows a failure too.</summary>
    protected void Run(IEnumerator work, Action next) => GlobalTask.StartCoroutine(TaskSystem.WrapFinally(work, exception =>
    {
        // The exception is logged and goes no further, so a following state must cope with work
        // that its predecessor left undone.
        if (exception != null)
            _stateMachine.LogError($"Failed! exception is: {exception}\n");
        next();
    }));
}
