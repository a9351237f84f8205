/*
 * Forwards state and callbacks to an inner wait, which a subclass can present with a Result and
 * Error of its own. Callbacks are stored in the inner wait, so replacing Wait leaves those already
 * added with the earlier one. With no inner wait a callback runs inside the subscription.
 */
using System;

namespace KivoroFramework.TaskControl;

/// <summary>Stands in front of another wait. Without one it is done and not valid.</summary>
public abstract class CallbackWaitDelegate<B> : CallbackWaitBase where B : class, ICallbackWait
{
    public B Wait;

    protected CallbackWaitDelegate(B wait) => Wait = wait;

    public override bool IsDone => Wait == null || Wait.IsDone;
    public override bool IsValid => Wait != null && Wait.IsValid;

    public override event Action completed
    {
        add
        {
            if (Wait != null)
                Wait.completed += value;
            else
                value?.Invoke();
        }
        remove
        {
            if (Wait != null)
                Wait.completed -= value;
        }
    }
}

public abstract class CallbackWaitDelegateBase<B, T> : CallbackWaitDelegate<B>, ICallbackWaitResult<T> where B : class, ICallbackWait
{
    /// <summary>
    /// Built on first use around this wrapper, so handlers get the outer wait and its Result, not
    /// the inner one. It hooks on through completed, and so ends with Wait.
    /// </summary>
    ResultCallbacks<ICallbackWaitResult<T>> Callbacks => field ??= new(this);

    protected CallbackWaitDelegateBase(B wait) : base(wait) { }

    public virtual event Action<ICallbackWaitResult<T>> completedResult
    {
        add => Callbacks.Add(value);
        remove => Callbacks.Remove(value);
    }

    public abstract T Result { get; }
    public abstract string Error { get; }
}

public abstract class CallbackWaitDelegateBase<B, T, E> : CallbackWaitDelegate<B>, ICallbackWaitResult<T, E> where B : class, ICallbackWait
{
    ResultCallbacks<ICallbackWaitResult<T, E>> Callbacks => field ??= new(this);

    protected CallbackWaitDelegateBase(B wait) : base(wait) { }

    public virtual event Action<ICallbackWaitResult<T, E>> completedResult
    {
        add => Callbacks.Add(value);
        remove => Callbacks.Remove(value);
    }

    public abstract T Result { get; }
    public abstract E Error { get; }
}
