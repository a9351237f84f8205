namespace TA.EchoShoot;

/// <summary>What all props share.</summary>
public static class EchoPropState
{
    public enum EchoType { Cool, Char }

    /// <summary>An end effect shows: showers pause everywhere.</summary>
    public static bool InEnding;

    /// <summary>The next picture of each kind.</summary>
    public static int CoolId, CharId;

    static EchoPropState() => TestReset.Register(static () => (InEnding, CoolId, CharId) = (false, 0, 0));
}
