using System.Threading;
using framework.common;

/// <summary>
/// For whom something was begun. It goes along with awaits, routines, timers and answers by itself, and every call of the host says it: what is
/// left of somebody who has signed out meanwhile does nothing in the name of the next person.
/// </summary>
public static class Errand
{
    static readonly AsyncLocal<string> begunFor = new();
    static string me;

    static Errand() => TestReset.Register(static () => Me = null);

    /// <summary>Who is signed in; null for nobody.</summary>
    public static string Me
    {
        get => me;
        set
        {
            me = string.IsNullOrEmpty(value) ? null : value;
            Begin();
        }
    }

    /// <summary>Null for what was begun before anybody was known, such as all that lasts as long as the program.</summary>
    public static string For => begunFor.Value;

    /// <summary>They have signed out.</summary>
    public static bool IsOver => For is { } user && user != me;

    /// <summary>What begins from here on is for whoever is signed in.</summary>
    public static void Begin() => begunFor.Value = me;
}
