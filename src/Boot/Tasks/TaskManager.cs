using System;
using System.Collections.Generic;
using framework.common;

namespace KivoroFramework.Task;

/// <summary>Updates the started top-level tasks once a frame and drops those that are over.</summary>
public class TaskManager : Singleton<TaskManager>
{
    public readonly struct WaitSeconds(float seconds)
    {
        public readonly float Seconds = seconds;
    }

    List<BaseTask> _tasks;

    protected override void InitInstance() => _tasks = [];

    public void Add(BaseTask task) => _tasks.Add(task);

    public void Remove(BaseTask task) => _tasks.Remove(task);

    public void Update()
    {
        for (int i = _tasks.Count - 1; i >= 0; i--)
        {
            // An update may end others of the list.
            if (i >= _tasks.Count)
                continue;
            var task = _tasks[i];
            bool threw = false;
            try
            {
                task.Update();
            }
            catch (Exception e)
            {
                YLog.Error(e.ToString());
                threw = true;
            }
            if (threw || task.IsFinish || task.IsFail)
                _tasks.Remove(task);
        }
    }
}
