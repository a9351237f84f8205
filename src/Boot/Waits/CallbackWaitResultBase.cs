/*
 * Gives a result wait a second set of callbacks that receive the wait, so a handler can read
 * IsValid, Result and Error from its argument. ResultCallbacks keeps them and puts a single entry
 * into completed, so they run when CallAll reaches that entry.
 */
using System;

namespace KivoroFramework.TaskControl;

/// <summary>Adds the callbacks that get the wait itself.</summary>
public abstract class CallbackWaitResultBase<T> : CallbackWait, ICallbackWaitResult<T>
{
    ResultCallbacks<ICallbackWaitResult<T>> Callbacks => field ??= new(this);

    public virtual event Action<ICallbackWaitResult<T>> completedResult
    {
        add => Callbacks.Add(value);
        remove => Callbacks.Remove(value);
    }

    public abstract T Result { get; }
    public abstract string Error { get; }
}

public abstract class CallbackWaitResultBase<T, E> : CallbackWait, ICallbackWaitResult<T, E>
{
    ResultCallbacks<ICallbackWaitResult<T, E>> Callbacks => field ??= new(this);

    public virtual event Action<ICallbackWaitResult<T, E>> completedResult
    {
        add => Callbacks.Add(value);
        remove => Callbacks.Remove(value);
    }

    public abstract T Result { get; }
    public abstract E Error { get; }
}
