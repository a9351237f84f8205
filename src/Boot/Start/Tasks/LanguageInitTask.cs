using System.Collections.Generic;
using App.Common.Localization;
using framework.common;
using KivoroFramework.Task;
using KivoroFramework.TaskControl;

namespace AppBoot.AppBootTasks;

public class LanguageInitTask : BaseTask
{
    static LanguageInitTask() => TestReset.Register(static () => IsDone = false);

    readonly List<ICallbackWait> _handles = [];

    /// <summary>The host has answered both, for better or worse.</summary>
    public static bool IsDone { get; private set; }

    public override void OnStart()
    {
        AppBoot.Instance.Stopwatch_Mark_Log("LanguageInitTask start");
        IsDone = false;
        _handles.Add(LanguageManager.Instance.GetCurLanguage());
        _handles.Add(LanguageManager.Instance.GetLanguageJsonPath());
    }

    public override void OnStop() { }

    public override void Update()
    {
        foreach (var handle in _handles)
            if (!handle.IsDone)
                return;
        AppBoot.Instance.Stopwatch_MarkSub_Log("LanguageInitTask finish");
        IsDone = true;
        Finish();
    }
}
