using System.Collections.Generic;

namespace KivoroFramework.Task;

/// <summary>Runs its children one after another. One that fails keeps the queue where it is.</summary>
public class SingleTaskQueue : BaseTask
{
    readonly List<BaseTask> _tasks = [];
    BaseTask _task;

    public void Add(BaseTask task)
    {
        task.IsChild = true;
        _tasks.Add(task);
    }

    public void Remove(BaseTask task) => _tasks.Remove(task);

    public override void OnStart() { }

    public override void OnStop() => _task?.OnStop();

    public override void Update()
    {
        if (_task != null)
        {
            _task.Update();
            if (!_task.IsFinish)
                return;
            _task.OnStop();
            _task = null;
        }
        else if (_tasks.Count > 0)
        {
            _task = _tasks[0];
            _task.OnStart();
            _tasks.Remove(_task);
        }
        else
        {
            Finish();
        }
    }
}
