using System;

namespace Host.Bridge;

/// <summary>The computer's time, which a test or a walk can move on or let run quicker.</summary>
public sealed class SettableClock : TimeProvider
{
    TimeSpan ahead, changed;
    double speed = 1;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + AheadAt(Real);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        var real = Real;
        return (real + AheadAt(real)).Ticks;
    }

    static TimeSpan Real => System.GetElapsedTime(0);

    TimeSpan AheadAt(TimeSpan real) => speed == 1 ? ahead : ahead + (speed - 1) * (real - changed);

    /// <summary>How many seconds pass in one; at 0 only <see cref="Advance"/> moves it.</summary>
    public double Speed
    {
        get => speed;
        set
        {
            var real = Real;
            (ahead, changed, speed) = (AheadAt(real), real, value);
        }
    }

    public void Advance(double seconds) => ahead += TimeSpan.FromSeconds(seconds);
}
