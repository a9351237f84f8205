using System;
using System.Runtime.CompilerServices;

namespace KivoroFramework.TaskControl;

/// <summary>Awaiting a wait gives the wait itself, failed or not, and never throws. The awaiting function goes on where the wait completes.</summary>
public readonly struct WaitAwaiter<W> : ICriticalNotifyCompletion where W : ICallbackWait
{
    readonly W wait;

    internal WaitAwaiter(W wait) => this.wait = wait ?? throw new ArgumentNullException(nameof(wait));

    public bool IsCompleted => wait.IsDone;

    public W GetResult() => wait;

    public void OnCompleted(Action continuation) => UnsafeOnCompleted(continuation);

    public void UnsafeOnCompleted(Action continuation)
    {
        // Some waits run their callbacks again; a function goes on once.
        wait.completed += () =>
        {
            var once = continuation;
            continuation = null;
            once?.Invoke();
        };
    }
}
