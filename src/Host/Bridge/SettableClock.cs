using System;

namespace Host.Bridge;

/// <summary>The computer's time, which a test or a walk can move on.</summary>
public sealed class SettableClock : TimeProvider
{
    TimeSpan ahead;

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow() + ahead;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => System.GetElapsedTime(0).Ticks + ahead.Ticks;

    public void Advance(double seconds) => ahead += TimeSpan.FromSeconds(seconds);
}
