using System.Diagnostics;
using System.Threading.Tasks;

/// <summary>A crowd gets dressed a few at a time, so that no frame lasts long.</summary>
static class DressingPace
{
    const double Milliseconds = 5;

    static int frame = -1;
    static long began;

    /// <summary>Goes on at once while there is time left in this frame.</summary>
    public static async Task Turn()
    {
        while (!HasTime())
            await Loop.NextFrame();
    }

    public static bool HasTime()
    {
        if (frame == Time.Frame)
            return Stopwatch.GetElapsedTime(began).TotalMilliseconds < Milliseconds;
        (frame, began) = (Time.Frame, Stopwatch.GetTimestamp());
        return true;
    }
}
