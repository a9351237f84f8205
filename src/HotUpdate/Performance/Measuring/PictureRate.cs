using System;

namespace Kivoro.DynamicPerformance;

/// <summary>
/// How long it takes from one picture on the screen to the next. The loop's own frames say little: they go on while the drawing falls behind.
/// What rests, or stands where nobody looks, isn't slow.
/// </summary>
public class PictureRate
{
    /// <summary>Whatever holds up one picture (a page that opens, a busy disk) counts no more than this.</summary>
    const float LongestHitch = 1 / 3f;

    readonly RunningAverage times = new();
    float since;
    int drawn, leftOut;

    /// <summary>Seconds; 0 while there were none.</summary>
    public float Average => times.GetAverageOr(0);
    public float Latest => times.GetMostRecentValueOr(0);

    /// <param name="drawn">Pictures so far.</param>
    /// <param name="leftOut">Those so far that were wanted, but the ones before weren't done.</param>
    public void Frame(float seconds, int drawn, int leftOut)
    {
        bool isDrawn = drawn != this.drawn, isWanted = isDrawn || leftOut != this.leftOut;
        (this.drawn, this.leftOut) = (drawn, leftOut);
        since = isWanted ? since + seconds : 0;
        if (!isDrawn)
            return;
        times.AddValue(Math.Min(since, LongestHitch));
        since = 0;
    }
}
