using System;
using System.Collections;
using Engine;

namespace KivoroFramework.TaskControl;

/// <summary>
/// An operation that ends later. Add callbacks, poll it, await it, or yield it from a routine: stepping it only tells whether it is still pending.
/// </summary>
public interface ICallbackWait : IEnumerator, IWait
{
    /// <summary>The outcome is usable. True while pending, for most waits.</summary>
    bool IsValid { get; }

    /// <summary>Each callback runs once, at once when the wait is over already.</summary>
    event Action completed;

    object IEnumerator.Current => null;

    void IEnumerator.Reset() { }
}

public interface ICallbackWaitDisposable : ICallbackWait, IDisposable;

public interface IWithName
{
    string Name { get; }
}
