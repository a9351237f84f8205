using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Lets what matters most load first. An owner that gives up calls <see cref="RemoveLoad"/>.</summary>
public class SquareLoadSortCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    readonly Dictionary<string, Action> _firstLoadActions = [], _secondLoadActions = [];
    readonly System.Collections.Generic.OrderedDictionary<string, Action> _otherLoadActions = [];
    readonly HashSet<string> _loadingTask = [];

    public override void Init() { }

    public override void OnDispose()
    {
        _firstLoadActions.Clear();
        _secondLoadActions.Clear();
        _otherLoadActions.Clear();
    }

    /// <param name="priority">0 starts at once, 1 when nothing of 0 is left, others one a frame when nothing of both is left.</param>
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
        if (priority != 1)
        {
            _otherLoadActions.TryAdd(taskId, start);
            return null;
        }
        _secondLoadActions.TryAdd(taskId, start);
        StartNext();
        return OnTaskComplete;
    }

    public void RemoveLoad(string taskId)
    {
        _loadingTask.Remove(taskId);
        if (!_firstLoadActions.Remove(taskId) && !_secondLoadActions.Remove(taskId))
            _otherLoadActions.Remove(taskId);
    }

    /// <summary>Also what waited for somebody who has gone.</summary>
    public override void OnUpdate()
    {
        StartNext();
        if (_firstLoadActions.Count + _secondLoadActions.Count > 0 || _otherLoadActions.Count == 0)
            return;
        var start = _otherLoadActions.GetAt(0).Value;
        _otherLoadActions.RemoveAt(0);
        start();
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
        if (_firstLoadActions.Count > 0 || _secondLoadActions.Count == 0)
            return;
        foreach (var (id, start) in _secondLoadActions.ToArray())
            if (_secondLoadActions.ContainsKey(id) && _loadingTask.Add(id))
                start();
    }
}
