using System;
using System.Globalization;

/// <summary>How long one has to wait for a creature.</summary>
public static class PlimmoHelper
{
    /// <summary>Ready to be called; its grade is known; not even that.</summary>
    public const int Ready = 1, Graded = 2, Secret = 3;

    public static (int Stage, string Text) GetCountdown(DateTimeOffset future, DateTimeOffset read)
    {
        var now = Time.Clock.GetUtcNow();
        var left = future - now;
        int stage = now < read ? Secret : left > TimeSpan.Zero ? Graded : Ready;
        return (stage, stage == Ready ? "00:00:00" : string.Format(CultureInfo.InvariantCulture, "{0:D2}:{1:D2}:{2:D2}", left.Hours, left.Minutes, left.Seconds));
    }
}
