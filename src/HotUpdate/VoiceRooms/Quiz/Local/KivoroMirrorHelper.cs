namespace VoiceRooms;

/// <summary>What this computer is to a room without the real server: its host, somebody in it, or both.</summary>
public static class KivoroMirrorHelper
{
    static KivoroMirrorHelper() => TestReset.Register(static () => Server = null);

    /// <summary>The room that is open here; null when there is none.</summary>
    public static KivoroServer Server { get; set; }

    public static bool IsServer => Server != null;

    public static bool IsClient => KivoroClient.CurrentClient != null;
}
