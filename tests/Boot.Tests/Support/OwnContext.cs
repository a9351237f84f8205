using System.Diagnostics.Tracing;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;
using Xunit.Sdk;

namespace Boot.Tests;

/// <summary>
/// Lets a test run in the context that its class has chosen, as the program runs its code. The test runner puts one of its own around
/// that, and waits until all that was begun there has ended: for ever, once something waits for a frame after the test's last one.
/// </summary>
sealed class OwnContext : EventListener
{
    static readonly FieldInfo chosen = typeof(AsyncTestSyncContext).GetField("innerContext", BindingFlags.Instance | BindingFlags.NonPublic);
    static OwnContext instance;

    [ModuleInitializer]
    internal static void Begin() => instance = new();

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name == "xUnit.TestEventSource")
            EnableEvents(source, EventLevel.Informational);
    }

    /// <summary>A test is about to begin, on this thread.</summary>
    protected override void OnEventWritten(EventWrittenEventArgs e)
    {
        if (SynchronizationContext.Current is AsyncTestSyncContext runners && chosen.GetValue(runners) is SynchronizationContext own)
            SynchronizationContext.SetSynchronizationContext(own);
    }
}
