using System;
using framework.common;
using KivoroFramework.Task;

namespace AppBoot.AppBootTasks;

/// <summary>
/// The first exchange with the host, beside the state machine. Ends when the features report that their managers have started;
/// until then loading has priority.
/// </summary>
public static class AppBootTasks
{
    public static Action NotifyNaAppInitFinish;

    public static void Start()
    {
        TaskQueue queue = new();
        queue.Add(new TaskList { new GetNaInitDataTask() });
        queue.Add(new MonitorInitMgrsTask());
        TaskList all = [new LanguageInitTask(), new GetServerTimeTask(), queue];
        all.Start();
        all.AddListener(
            (_, _) =>
            {
                YLog.Debug("SendNativeEvent(\"UnityApplicationInitFinish\", null)");
                AppBoot.Instance.ChangeBackgroundLoadingPriorityToDefault();
                AppBoot.Instance.Stopwatch_Mark_Log("AppBootTasks finish");
            },
            (result, error) =>
            {
                YLog.Error($"AppBootTasks failed! {result} {error}");
                AppBoot.Instance.Stopwatch_Mark("AppBootTasks failed");
            });
    }
}
