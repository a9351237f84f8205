using System;
using Engine;
using framework.common;

/// <summary>The start can't go on: says so in the log, and to whoever shows it to the user.</summary>
public static class BootFailure
{
    static BootFailure() => TestReset.Register(static () =>
    {
        Error = null;
        Shown = null;
    });

    public static Exception Error { get; private set; }

    public static event Action<Exception> Shown;

    public static void Show(Exception error)
    {
        Error = error;
        Log.Exception(error, "the start has failed");
        Shown?.Invoke(error);
    }
}
