using System.Collections.Generic;

namespace KivoroFramework.Task;

public struct EmptyTaskData;

public class TaskQueue : TaskQueue<EmptyTaskData>;

/// <summary>Runs its children one after another, with data that they share. One that fails ends the queue.</summary>
public class TaskQueue<T> : BaseTask where T : new()
{
    public T ShareData = new();

    readonly List<BaseTask> _tasks = [];
    BaseTask _task;

    public void Add(BaseTask task)
    {
        task.IsChild = true;
        if (task is BaseTaskShareData<T> sharing)
            sharing.ShareData = ShareData;
        _tasks.Add(task);
    }

    public void Remove(BaseTask task) => _tasks.Remove(task);

    /// <summary>The children that have not started.</summary>
    public List<BaseTask> GetTasksList() => _tasks;

    public override void OnStart() { }

    public override void OnStop() => _task?.OnStop();

    public override void Update()
    {
        if (_task != null)
        {
            _task.Update();
            // The child may have ended the queue from its update.
            if (_task == null)
                return;
            if (_task.IsFinish)
            {
                _task.OnStop();
                _task = null;
            }
            else if (_task.IsFail)
            {
                OnFail();
            }
        }
        else if (IsFail)
        {
            return;
        }
        else if (_tasks.Count == 0)
        {
            Finish();
        }
        else
        {
            _task = _tasks[0];
            _task.OnStart();
            _tasks.Remove(_task);
        }
    }

    /// <summary>Ends the queue as failed; also the way to abort it from outside.</summary>
    public void OnFail()
    {
        if (_task != null)
        {
            if (!_task.IsFinish)
                _task.OnStop();
            _task = null;
        }
        _tasks.Clear();
        Fail();
    }
}
