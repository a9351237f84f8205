/*
 * Checks that a settable clock moves on by a limited amount per frame, however long the frame
 * really took.
 */
using System;
using System.Threading;
using Host.Bridge;
using Xunit;

namespace Host.Tests.Inside;

public class ClockTests
{
    [Fact]
    public void What_a_frame_takes_too_long_is_lost_and_time_never_jumps()
    {
        var clock = new SettableClock { Speed = 2 };
        clock.Advance(3600);
        var (began, date) = (clock.GetTimestamp(), clock.GetUtcNow());
        for (var frame = 0; frame < 3; frame++)
        {
            // The limit of 0.05 at double speed allows 0.1 per frame. Three slow frames thus give
            // at least 0.3, where 3 * 0.2 seconds of sleep at double speed would give 1.2 without
            // the limit.
            clock.BeginFrame(0.05);
            Thread.Sleep(200);
            var before = clock.GetTimestamp();
            clock.BeginFrame(0.05);
            Assert.InRange(clock.GetElapsedTime(before).TotalSeconds, 0, 0.1);
        }
        Assert.InRange(clock.GetElapsedTime(began).TotalSeconds, 0.3, 0.8);
        Assert.InRange((clock.GetUtcNow() - date).TotalSeconds, 0.3, 0.8);
    }
}
