/*
 * Builds on the completed event of a wait. AddCallback and MapResult pass to underscored methods
 * that subscribe a lambda, which picks the success or failure path by IsValid when the source
 * ends. AddCallback returns the same wait, for chaining, while MapResult returns a new
 * CallbackWaitResult that the lambda completes. If the source is over already, the lambda runs
 * during the subscription and the mapped wait is returned finished. The GetAwaiter overloads are
 * what lets await accept a wait.
 */
using System;
using framework.common;

namespace KivoroFramework.TaskControl;

/// <summary>What features do with waits: callbacks for both outcomes, derived waits, await.</summary>
public static class CallbackWaitResultExt
{
    public static ICallbackWaitResult<T> AddCallback<T>(this ICallbackWaitResult<T> wait, Action<T> onSucceed, Action<string> onError = null) =>
        _AddCallback(wait, onSucceed, onError);

    public static ICallbackWaitResult<T, E> AddCallback<T, E>(this ICallbackWaitResult<T, E> wait, Action<T> onSucceed, Action<E> onError = null) =>
        _AddCallback(wait, onSucceed, onError);

    public static ICallbackWaitResult<B> MapResult<T, B>(this ICallbackWaitResult<T> wait, Func<T, B> fun, Func<string, string> onError = null) =>
        _MapResult(wait, fun, onError);

    /// <summary>
    /// onError has no default, so a call with fun alone goes to the overload that keeps E. An
    /// onError that returns a string picks this overload over the one with G, as the more specific.
    /// </summary>
    public static ICallbackWaitResult<B> MapResult<T, E, B>(this ICallbackWaitResult<T, E> wait, Func<T, B> fun, Func<E, string> onError) =>
        _MapResult(wait, fun, onError);

    public static ICallbackWaitResult<B, G> MapResult<T, E, B, G>(this ICallbackWaitResult<T, E> wait, Func<T, B> fun, Func<E, G> onError) =>
        _MapResult(wait, fun, onError);

    public static ICallbackWaitResult<B, E> MapResult<T, E, B>(this ICallbackWaitResult<T, E> wait, Func<T, B> fun) =>
        _MapResult(wait, fun);

    public static ICallbackWaitResult<T> _AddCallback<T>(ICallbackWaitResult<T> wait, Action<T> onSucceed, Action<string> onError)
    {
        wait.completed += () =>
        {
            // Read only now that the wait has ended, as a pending wait mostly counts as valid.
            if (wait.IsValid)
                onSucceed?.Invoke(wait.Result);
            else
                onError?.Invoke(wait.Error);
        };
        return wait;
    }

    public static ICallbackWaitResult<T, E> _AddCallback<T, E>(ICallbackWaitResult<T, E> wait, Action<T> onSucceed, Action<E> onError)
    {
        wait.completed += () =>
        {
            if (wait.IsValid)
                onSucceed?.Invoke(wait.Result);
            else
                onError?.Invoke(wait.Error);
        };
        return wait;
    }

    public static ICallbackWaitResult<B> _MapResult<T, B>(ICallbackWaitResult<T> wait, Func<T, B> fun, Func<string, string> onError)
    {
        var ret = new CallbackWaitResult<B>();
        wait.completed += () =>
        {
            try
            {
                // Thrown so that a failed source and a throwing fun share the catch below.
                // Exception turns a null text into a default message, which matters because
                // SetError(null) would leave ret valid.
                if (!wait.IsValid)
                    throw new Exception(wait.Error);
                ret.SetResult(fun(wait.Result));
            }
            catch (Exception e)
            {
                YLog.Error(e, "");
                // Without onError, the finally block alone completes ret. It does so too when
                // onError throws, and that exception then goes on to whoever runs this lambda.
                try
                {
                    if (onError != null)
                        ret.SetError(onError(e.Message));
                }
                finally
                {
                    // Waiting callbacks have seen the mapped text; later readers see the message itself.
                    ret.SetError(e.Message);
                }
            }
        };
        return ret;
    }

    public static ICallbackWaitResult<B> _MapResult<T, E, B>(ICallbackWaitResult<T, E> wait, Func<T, B> fun, Func<E, string> onError)
    {
        var ret = new CallbackWaitResult<B>();
        wait.completed += () =>
        {
            try
            {
                // A failed source is not logged here, only an exception from fun or onError.
                // Without onError the fixed text is needed, since a null error would leave ret
                // valid.
                if (wait.IsValid)
                    ret.SetResult(fun(wait.Result));
                else
                    ret.SetError(onError != null ? onError(wait.Error) : "no message");
            }
            catch (Exception e)
            {
                YLog.Error(e, "");
                ret.SetError(e.Message);
            }
        };
        return ret;
    }

    public static ICallbackWaitResult<B, G> _MapResult<T, E, B, G>(ICallbackWaitResult<T, E> wait, Func<T, B> fun, Func<E, G> onError)
    {
        var ret = new CallbackWaitResult<B, G>();
        wait.completed += () =>
        {
            try
            {
                if (wait.IsValid)
                    ret.SetResult(fun(wait.Result));
                else if (onError != null)
                    ret.SetError(onError(wait.Error));
                else
                    ret.SetError();
            }
            catch (Exception e)
            {
                // No G can be made from an exception, so ret fails with Error at default(G).
                YLog.Error(e, "");
                ret.SetError();
            }
        };
        return ret;
    }

    public static ICallbackWaitResult<B, E> _MapResult<T, E, B>(ICallbackWaitResult<T, E> wait, Func<T, B> fun)
    {
        var ret = new CallbackWaitResult<B, E>();
        wait.completed += () =>
        {
            try
            {
                // The source's error goes through unchanged. If fun throws there is none to pass
                // on, and Error stays default(E).
                if (wait.IsValid)
                    ret.SetResult(fun(wait.Result));
                else
                    ret.SetError(wait.Error);
            }
            catch (Exception e)
            {
                YLog.Error(e, "");
                ret.SetError();
            }
        };
        return ret;
    }

    public static WaitAwaiter<ICallbackWaitResult<T>> GetAwaiter<T>(this ICallbackWaitResult<T> callbackWait) => new(callbackWait);
    public static WaitAwaiter<ICallbackWaitResult<T, E>> GetAwaiter<T, E>(this ICallbackWaitResult<T, E> callbackWait) => new(callbackWait);
    /// <summary>
    /// The overloads go by static type: awaiting a disposable wait gives that same type back, so
    /// the caller can still reach Name and Dispose.
    /// </summary>
    public static WaitAwaiter<ICallbackWaitResultDisposable<T>> GetAwaiter<T>(this ICallbackWaitResultDisposable<T> callbackWait) => new(callbackWait);
    public static WaitAwaiter<ICallbackWaitResultDisposable<T, E>> GetAwaiter<T, E>(this ICallbackWaitResultDisposable<T, E> callbackWait) => new(callbackWait);
    public static WaitAwaiter<ICallbackWait> GetAwaiter(this ICallbackWait callbackWait) => new(callbackWait);
}
