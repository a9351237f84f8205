/*
 * Serves code that must return a wait but has nothing to wait for, such as QueueCallbackWait at
 * the end of its queue. The two instances store no callbacks, so they can be shared.
 */
using System;

namespace KivoroFramework.TaskControl;

/// <summary>An outcome that is known at once.</summary>
public sealed class CallbackWaitPlaceholder : CallbackWaitBase
{
    public static readonly CallbackWaitPlaceholder Succeed = new(true);
    public static readonly CallbackWaitPlaceholder Failed = new(false);

    readonly bool mValid;

    CallbackWaitPlaceholder(bool valid) => mValid = valid;

    public override bool IsDone => true;
    public override bool IsValid => mValid;

    public override event Action completed
    {
        add => value?.Invoke();
        remove { }
    }
}
