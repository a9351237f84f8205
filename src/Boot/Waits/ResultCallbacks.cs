using System;

namespace KivoroFramework.TaskControl;

/// <summary>The callbacks that get the wait itself. They run together, where the first of them was queued.</summary>
sealed class ResultCallbacks<W>(W wait) where W : ICallbackWait
{
    Action<W> all;
    bool isQueued;

    public void Add(Action<W> callback)
    {
        if (wait.IsDone)
        {
            callback?.Invoke(wait);
            return;
        }
        if (!isQueued)
        {
            isQueued = true;
            wait.completed += () => all?.Invoke(wait);
        }
        all += callback;
    }

    public void Remove(Action<W> callback) => all -= callback;
}
