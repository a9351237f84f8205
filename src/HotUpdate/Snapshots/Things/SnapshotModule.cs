/*
 * Runs queued picture tasks one at a time from the frame update. Each update first finishes a task
 * that is done and then, if none is running, starts the next, so both can happen in one frame.
 */
using System.Collections.Generic;
using System.Linq;

namespace CreatePoiSpace;

public interface ISnapshotTask
{
    bool IsDone { get; }
    void OnStart();

    /// <summary>In the frame after it is done.</summary>
    void OnFinish();

    bool TryCancel();
}

/// <summary>Runs one after the other; the lowest priority number comes first.</summary>
public class SnapshotModule : Singleton<SnapshotModule>
{
    /// <summary>
    /// Sorted by priority, each list in order of arrival: with priorities 5, 1, 5 the second task
    /// starts first. Emptied lists stay for later use.
    /// </summary>
    readonly SortedDictionary<long, LinkedList<ISnapshotTask>> _taskQueue = [];
    ISnapshotTask _currentTask;

    public SnapshotModule() => AppEntry.RegisterUpdate(Update);

    public void AppendTask(ISnapshotTask task, long priority)
    {
        if (!_taskQueue.TryGetValue(priority, out var queue))
            _taskQueue.Add(priority, queue = []);
        queue.AddLast(task);
    }

    /// <summary>One that runs decides itself.</summary>
    public bool CancelTask(ISnapshotTask task)
    {
        if (task == _currentTask)
            return task.TryCancel();
        foreach (var queue in _taskQueue.Values)
            queue.Remove(task);
        // True even if it was never queued. A task taken out while waiting gets neither OnStart
        // nor OnFinish.
        return true;
    }

    void Update()
    {
        if (_currentTask is { IsDone: true } done)
        {
            // Cleared before OnFinish, so a callback that cancels or appends no longer meets the
            // finished task as the running one.
            _currentTask = null;
            done.OnFinish();
        }
        if (_currentTask != null || _taskQueue.Values.FirstOrDefault(q => q.Count > 0) is not { } next)
            return;
        _currentTask = next.First.Value;
        next.RemoveFirst();
        _currentTask.OnStart();
    }
}
