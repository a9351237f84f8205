using KivoroFramework.Task;

namespace AppBoot.AppBootTasks;

/// <summary>The state machine as a task of a list.</summary>
public class StateMachineTask : BaseTask
{
    AppBootStateMachine.AppBootStateMachine _stateMachine;

    public override void OnStart()
    {
        AppBoot.Instance.Stopwatch_Mark($"AppBootStateMachine create, enableHybridClR is {AppBoot.Instance.ApkConf.enableHybridClR}");
        _stateMachine = new AppBootStateMachine.AppBootStateMachine();
        _stateMachine.Start();
    }

    public override void OnStop() { }

    public override void Update()
    {
        if (!_stateMachine.Running)
            Finish();
    }
}
