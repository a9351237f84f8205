using System;

namespace KivoroFramework.TaskControl;

/// <summary>A wait that ends with a value or an error text.</summary>
public interface ICallbackWaitResult<T> : ICallbackWait
{
    T Result { get; }
    string Error { get; }
    event Action<ICallbackWaitResult<T>> completedResult;
}

/// <summary>A wait that ends with a value or an error of its own type.</summary>
public interface ICallbackWaitResult<T, E> : ICallbackWait
{
    T Result { get; }
    E Error { get; }
    event Action<ICallbackWaitResult<T, E>> completedResult;
}

public interface ICallbackWaitResultDisposable<T> : ICallbackWaitResult<T>, IWithName, IDisposable;

public interface ICallbackWaitResultDisposable<T, E> : ICallbackWaitResult<T, E>, IWithName, IDisposable;
