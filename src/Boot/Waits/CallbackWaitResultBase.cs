using System;

namespace KivoroFramework.TaskControl;

/// <summary>Adds the callbacks that get the wait itself. They run together, where the first of them was queued.</summary>
public abstract class CallbackWaitResultBase<T> : CallbackWait, ICallbackWaitResult<T>
{
    Action<ICallbackWaitResult<T>> _completedResult;
    bool _completedResultSet;

    public virtual event Action<ICallbackWaitResult<T>> completedResult
    {
        add
        {
            if (IsDone)
            {
                value?.Invoke(this);
                return;
            }
            if (!_completedResultSet)
            {
                _completedResultSet = true;
                completed += () => _completedResult?.Invoke(this);
            }
            _completedResult += value;
        }
        remove => _completedResult -= value;
    }

    public abstract T Result { get; }
    public abstract string Error { get; }
}

public abstract class CallbackWaitResultBase<T, E> : CallbackWait, ICallbackWaitResult<T, E>
{
    Action<ICallbackWaitResult<T, E>> _completedResult;
    bool _completedResultSet;

    public virtual event Action<ICallbackWaitResult<T, E>> completedResult
    {
        add
        {
            if (IsDone)
            {
                value?.Invoke(this);
                return;
            }
            if (!_completedResultSet)
            {
                _completedResultSet = true;
                completed += () => _completedResult?.Invoke(this);
            }
            _completedResult += value;
        }
        remove => _completedResult -= value;
    }

    public abstract T Result { get; }
    public abstract E Error { get; }
}
