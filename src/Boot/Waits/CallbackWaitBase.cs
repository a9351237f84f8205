/*
 * Lets a routine poll a wait by stepping it: MoveNext is true until IsDone is.
 */
using System;

namespace KivoroFramework.TaskControl;

public abstract class CallbackWaitBase : ICallbackWait
{
    public abstract bool IsDone { get; }
    public abstract bool IsValid { get; }
    public abstract event Action completed;

    public bool MoveNext() => !IsDone;
}
