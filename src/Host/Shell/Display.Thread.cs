/*
 * Brings what follows an await back to the thread that calls Update: Here installs a context whose
 * posts join the display's queue, and disposing the scope restores the one before.
 */
using System;
using System.Threading;

namespace Host.Shell;

public sealed partial class Display
{
    MainThread context;

    /// <summary>Until disposed, what resumes after an await comes back in an <see cref="Update"/>.</summary>
    public Scope Here() => new(context ??= new MainThread(this));

    /// <summary>
    /// A ref struct can't live across an await, so the context is restored on the thread that set
    /// it.
    /// </summary>
    public readonly ref struct Scope
    {
        readonly SynchronizationContext before;

        internal Scope(SynchronizationContext context)
        {
            before = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(context);
        }

        public void Dispose() => SynchronizationContext.SetSynchronizationContext(before);
    }

    sealed class MainThread(Display display) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback work, object state) => display.Post(() => work(state));

        public override void Send(SendOrPostCallback work, object state) => throw new NotSupportedException();

        public override SynchronizationContext CreateCopy() => this;
    }
}
