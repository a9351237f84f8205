using System;

namespace Host.Bridge;

/// <summary>The computer's time, which a test or a walk can move on or let run quicker.</summary>
public sealed class SettableClock : TimeProvider
{
    TimeSpan ahead, changed;
    double speed = 1;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + Ahead;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (Real + Ahead).Ticks;

    static TimeSpan Real => System.GetElapsedTime(0);

    TimeSpan Ahead => speed == 1 ? ahead : ahead + (speed - 1) * (Real - changed);

    /// <summary>How many seconds pass in one.</summary>
    public double Speed
    {
        get => speed;
        set => (ahead, changed, speed) = (Ahead, Real, value);
    }

    public void Advance(double seconds) => ahead += TimeSpan.FromSeconds(seconds);
}
