using System;
using Engine;
using framework.common;

/// <summary>Where the program that hosts the 3D part is plugged in. It must be there before the boot scene is made.</summary>
public static class HostEndpoint
{
    static NativeSignal signal;

    static HostEndpoint() => TestReset.Register(static () =>
    {
        signal = null;
        Receiver = null;
        Store = null;
    });

    /// <summary>Takes every envelope text to the host. Must not answer before it returns.</summary>
    public static Action<string> Receiver { get; set; }

    public static IHostStore Store { get; set; }

    /// <summary>One envelope text from the host, at the beginning of a frame.</summary>
    public static void Deliver(string text)
    {
        if (signal == null && SceneObject.Find("NativeSignal") is { } found)
            signal = found.Get<NativeSignal>();
        if (signal != null)
            MainThread.Within(static text => signal.NativeCallUnity(text), text);
        else
            Log.Debug("a text of the host found nobody: " + text);
    }
}
