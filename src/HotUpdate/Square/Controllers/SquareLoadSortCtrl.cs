using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Lets what matters most load first. An owner that gives up calls <see cref="RemoveLoad"/>.</summary>
public class SquareLoadSortCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    readonly Dictionary<string, Action> _firstLoadActions = [], _secondLoadActions = [], _otherLoadActions = [];
    readonly HashSet<string> _loadingTask = [];
    bool hasRoom;

    public override void Init() { }

    public override void OnDispose()
    {
        _firstLoadActions.Clear();
        _secondLoadActions.Clear();
        _otherLoadActions.Clear();
    }

    /// <param name="priority">0 starts at once, 1 when nothing of 0 is left, others when nothing of both is left.</param>
    /// <returns>To be called with the id when it has loaded; null for those that nobody waits for.</returns>
    public Action<string> RegisteLoad(int priority, string taskId, Action start)
    {
        if (priority == 0)
        {
            _firstLoadActions.TryAdd(taskId, start);
            _loadingTask.Add(taskId);
            start();
            return OnTaskComplete;
        }
        (priority == 1 ? _secondLoadActions : _otherLoadActions).TryAdd(taskId, start);
        StartNext();
        return priority == 1 ? OnTaskComplete : null;
    }

    public void RemoveLoad(string taskId)
    {
        _loadingTask.Remove(taskId);
        if (!_firstLoadActions.Remove(taskId) && !_secondLoadActions.Remove(taskId))
            _otherLoadActions.Remove(taskId);
        hasRoom = true;
    }

    /// <summary>What waited for somebody who has gone.</summary>
    public override void OnUpdate()
    {
        if (!hasRoom)
            return;
        hasRoom = false;
        StartNext();
    }

    void OnTaskComplete(string taskId)
    {
        _loadingTask.Remove(taskId);
        _firstLoadActions.Remove(taskId);
        _secondLoadActions.Remove(taskId);
        StartNext();
    }

    void StartNext()
    {
        if (_firstLoadActions.Count > 0)
            return;
        if (_secondLoadActions.Count > 0)
        {
            foreach (var (id, start) in _secondLoadActions.ToArray())
                if (_secondLoadActions.ContainsKey(id) && _loadingTask.Add(id))
                    start();
            return;
        }
        var others = _otherLoadActions.Values.ToArray();
        _otherLoadActions.Clear();
        foreach (var start in others)
            start();
    }
}
