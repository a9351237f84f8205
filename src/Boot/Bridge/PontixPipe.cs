using Engine;
using framework.common;

/// <summary>The last step of a text to the host. Nothing leaves once the program is quitting.</summary>
public static class PontixPipe
{
    static bool applicationQuitting;

    static PontixPipe() => TestReset.Register(static () => applicationQuitting = false);

    [StartHook(StartPhase.AfterScene)]
    public static void Initialize() => Runtime.Quitting += static () => applicationQuitting = true;

    public static void DoInvoke(string text)
    {
        if (applicationQuitting)
            return;
        var receiver = HostEndpoint.Receiver ?? throw new System.InvalidOperationException("no host takes the texts: set HostEndpoint.Receiver");
        receiver(text);
    }
}
