/*
 * Carries one later result from a producer to its subscribers. A PromiseResolver receives the
 * promise's two settling methods when the promise is built; InvokeCompletion or InvokeFailure on
 * it then leads to Settle, which stores state and result and tells the subscribers.
 * CancellableCallback stands apart and wraps a single callback.
 */
using System;

public enum AsyncRequestPromiseState { Pending, Fulfilled, Failed }

/// <summary>An answer that comes once, later. Who subscribes afterwards gets it at once.</summary>
public class Promise<T>
{
    AsyncRequestPromiseState _state = AsyncRequestPromiseState.Pending;
    Action<bool, T> _completeCallback;

    public Promise(Action<Action<T>, Action<T>> resolver) => resolver(InvokeCompletionEvent, InvokeFailureEvent);

    public Promise(PromiseResolver<T> resolver) : this(resolver.SetResolver) { }

    public T result { get; set; }

    public event Action<bool, T> completed
    {
        add
        {
            if (value == null)
                return;
            if (_state == AsyncRequestPromiseState.Pending)
                _completeCallback += value;
            else
                Tell(value, "Promise<TResult>.completed");
        }
        remove => _completeCallback -= value;
    }

    public void InvokeCompletionEvent(T value) => Settle(AsyncRequestPromiseState.Fulfilled, value, nameof(InvokeCompletionEvent));

    public void InvokeFailureEvent(T value) => Settle(AsyncRequestPromiseState.Failed, value, nameof(InvokeFailureEvent));

    void Settle(AsyncRequestPromiseState state, T value, string context)
    {
        // The first outcome stands: a failure after a completion is logged and changes nothing.
        if (_state != AsyncRequestPromiseState.Pending)
        {
            YLog.Error("AsyncRequestPromise resolved");
            return;
        }
        _state = state;
        result = value;
        // State and result are set and the list is emptied before anyone is told, so a subscriber
        // that adds another handler from its callback has it called at once with the final result.
        var callbacks = _completeCallback;
        _completeCallback = null;
        Tell(callbacks, context);
    }

    void Tell(Action<bool, T> callbacks, string context)
    {
        // One try covers the whole list: an exception ends the telling and is logged instead of
        // reaching the code that settled the promise.
        try
        {
            callbacks?.Invoke(_state == AsyncRequestPromiseState.Fulfilled, result);
        }
        catch (Exception e)
        {
            YLog.Error(e, context);
        }
    }
}

/// <summary>The producer's end of a promise.</summary>
public class PromiseResolver<T>
{
    Action<T> _onFulfilled, _onRejected;

    /// <summary>
    /// Overwrites the earlier pair, so a resolver given to a second promise settles only that one.
    /// </summary>
    public void SetResolver(Action<T> onFulfilled, Action<T> onRejected)
    {
        _onFulfilled = onFulfilled;
        _onRejected = onRejected;
    }

    public void InvokeCompletion(T value) => _onFulfilled?.Invoke(value);

    public void InvokeFailure(T value) => _onRejected?.Invoke(value);
}

/// <summary>A callback that its requester can cancel.</summary>
public class CancellableCallback<T>(Action<T> callback)
{
    public bool IsCancelRequested { get; private set; }

    public void Cancel() => IsCancelRequested = true;

    public void Invoke(T value)
    {
        if (!IsCancelRequested)
            callback?.Invoke(value);
    }
}
