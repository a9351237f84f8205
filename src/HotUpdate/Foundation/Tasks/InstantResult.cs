/*
 * Wraps a value that is already known so that it can be used where a pending call is expected.
 * IsDone is true from construction, and subscribing to a completion event calls the handler at
 * once, inside the subscription, without storing it. That is why unsubscribing does nothing.
 */
using System;

namespace KivoroFramework.TaskControl;

/// <summary>A result that is there from the start.</summary>
public class InstantResult<T>(T result, string error) : CallbackWaitBase, ICallbackWaitResult<T>
{
    readonly string _error = error;

    public override bool IsDone => true;
    /// <summary>
    /// Null alone means success; any error text makes the result invalid, whatever value came with
    /// it.
    /// </summary>
    public override bool IsValid => _error == null;
    public T Result => result;
    public string Error => _error;

    public override event Action completed
    {
        add => value?.Invoke();
        remove { }
    }

    public event Action<ICallbackWaitResult<T>> completedResult
    {
        add => value?.Invoke(this);
        remove { }
    }

    public void SetResult(T value) => throw new NotImplementedException();

    public void SetError(string text) => throw new NotImplementedException();
}

public class InstantResult<T, E>(T result) : CallbackWaitBase, ICallbackWaitResult<T, E>
{
    /// <summary>
    /// Can be set after construction; IsValid doesn't look at it and stays true.
    /// </summary>
    public E Error;

    public override bool IsDone => true;
    public override bool IsValid => true;
    public T Result => result;
    E ICallbackWaitResult<T, E>.Error => Error;

    public override event Action completed
    {
        add => value?.Invoke();
        remove { }
    }

    public event Action<ICallbackWaitResult<T, E>> completedResult
    {
        add => value?.Invoke(this);
        remove { }
    }

    public void SetResult(T value) => throw new NotImplementedException();

    public void SetError(E value) => throw new NotImplementedException();
}
