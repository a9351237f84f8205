namespace Engine;

/// <summary>The clocks. Written by <see cref="Loop"/> once a frame (and once a fixed step).</summary>
public static class Time
{
    /// <summary>Seconds of game time since the last frame; inside a fixed step, the step's length.</summary>
    public static float Delta { get; internal set; }

    /// <summary>Seconds of real time since the last frame.</summary>
    public static float UnscaledDelta { get; internal set; }

    /// <summary>Frame time smoothed over about ten frames.</summary>
    public static float SmoothDelta { get; internal set; }

    public static float FixedDelta { get; set; } = 0.02f;

    /// <summary>Speed of game time; 0 stops it.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Game time at the beginning of this frame.</summary>
    public static double Now { get; internal set; }

    /// <summary>Real time at the beginning of this frame, pauses left out.</summary>
    public static double UnscaledNow { get; internal set; }

    /// <summary>The time of day, which a test or a walk may set.</summary>
    public static System.TimeProvider Clock { get; set; } = System.TimeProvider.System;

    /// <summary>The clock's date and time where the person is.</summary>
    public static System.DateTime Local => Clock.GetLocalNow().LocalDateTime;

    /// <summary>Real seconds since the process started, measured at the call.</summary>
    public static double SinceStart => before + System.Diagnostics.Stopwatch.GetElapsedTime(began).TotalSeconds;

    /// <summary>Lets waits and timers be over that much sooner, without a long frame.</summary>
    public static void Skip(double seconds)
    {
        Now += seconds;
        UnscaledNow += seconds;
    }

    public static int Frame { get; internal set; }

    // The computer's clock may be set meanwhile.
    static readonly long began = System.Diagnostics.Stopwatch.GetTimestamp();
    static readonly double before = (System.DateTime.UtcNow - System.Diagnostics.Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalSeconds;
}
