using System;

namespace Host.Bridge;

/// <summary>The computer's time, which a test or a walk can move on or let run quicker.</summary>
public sealed class SettableClock : TimeProvider
{
    TimeSpan ahead, changed, lost, end = TimeSpan.MaxValue;
    double speed = 1;

    public override DateTimeOffset GetUtcNow()
    {
        var elapsed = System.GetElapsedTime(0);
        var real = Without(elapsed);
        return System.GetUtcNow() - (elapsed - real) + AheadAt(real);
    }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        var real = Real;
        return (real + AheadAt(real)).Ticks;
    }

    TimeSpan Real => Without(System.GetElapsedTime(0));

    /// <summary>What was lost hasn't passed.</summary>
    TimeSpan Without(TimeSpan elapsed) => elapsed - lost is var real && real < end ? real : end;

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

    /// <summary>A frame begins. If it takes longer than so many seconds, the rest is lost, as for whatever moves from frame to frame.</summary>
    public void BeginFrame(double longest)
    {
        var elapsed = System.GetElapsedTime(0);
        var real = Without(elapsed);
        // In this order no other thread sees the time jump.
        lost = elapsed - real;
        end = real + TimeSpan.FromSeconds(longest);
    }
}
