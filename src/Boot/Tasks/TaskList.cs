using System.Collections;
using System.Collections.Generic;

namespace KivoroFramework.Task;

/// <summary>Runs its children side by side. A child that fails keeps it from finishing.</summary>
public class TaskList : BaseTask, IEnumerable<BaseTask>
{
    readonly List<BaseTask> _tasks = [];

    public void Add(BaseTask task)
    {
        task.IsChild = true;
        _tasks.Add(task);
    }

    public void Remove(BaseTask task) => _tasks.Remove(task);

    public void Clear() => OnStop();

    public override void OnStart()
    {
        for (int i = _tasks.Count - 1; i >= 0; i--)
            _tasks[i].OnStart();
    }

    public override void Update()
    {
        for (int i = _tasks.Count - 1; i >= 0; i--)
        {
            // A child may have cleared the list.
            if (i >= _tasks.Count)
                continue;
            var task = _tasks[i];
            task.Update();
            if (task.IsFinish && _tasks.Remove(task))
                task.OnStop();
        }
        if (_tasks.Count == 0)
            Finish();
    }

    public override void OnStop()
    {
        for (int i = _tasks.Count - 1; i >= 0; i--)
            _tasks[i].OnStop();
        _tasks.Clear();
    }

    public IEnumerator<BaseTask> GetEnumerator() => _tasks.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
