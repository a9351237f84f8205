namespace Host.Server.Play.Karaoke;

/// <summary>How long everything takes, in seconds.</summary>
public static class KaraokeTimes
{
    /// <summary>Until the singer stands on the stage, and how long phones may take to get the music.</summary>
    public const double Loading = 3.5, LongestLoading = 15;

    /// <summary>The stage lets the singer step forward after three seconds, and opens its lights then.</summary>
    public const double Ready = 6;

    /// <summary>The band's last note dies away.</summary>
    public const double Fading = 1.5;

    /// <summary>What one sees of the result, and the talk between songs.</summary>
    public const double Result = 12;

    public const double UntilGuests = 1.5, BetweenGuests = 4;
}
