using framework.common;
using KivoroFramework.Task;

namespace AppBoot.AppBootTasks;

/// <summary>Waits for the features' managers.</summary>
public class MonitorInitMgrsTask : BaseTask
{
    static MonitorInitMgrsTask() => TestReset.Register(static () => IsMgrsInitFinish = false);

    public static bool IsMgrsInitFinish { get; private set; }

    public static void InitMgrsFinish() => IsMgrsInitFinish = true;

    public override void OnStart() => AppBoot.Instance.Stopwatch_Mark_Log("MonitorInitMgrsTask start");

    public override void OnStop() { }

    public override void Update()
    {
        if (IsMgrsInitFinish)
            Finish();
    }
}
