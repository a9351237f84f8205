/*
 * Checks the arithmetic between raw measurements and decisions: picture rate, bottleneck, running
 * mean, temperature trend, thermal action and CPU/GPU levels. Most helpers under test remember
 * earlier input, so the order of calls within a test is part of what is tested. Metrics are put on
 * the shared Manager, from which the thermal tracker and the level controller read them at their
 * next update.
 */
using System;
using System.Linq;
using Kivoro.DynamicPerformance;
using Kivoro.DynamicPerformance.Provider;

namespace HotUpdate.Tests.Performance;

/// <summary>What is made of frame times and temperatures.</summary>
public class MeasuringTests : FeatureTest
{
    static DynamicPerformanceManager Manager => (DynamicPerformanceManager)DynamicPerformanceUtility.DynamicPerformance;

    [Fact]
    public void Pictures_count_not_the_frames_of_a_loop_that_goes_on()
    {
        var rate = new PictureRate();
        int drawn = 0, leftOut = 0;
        // Feeds frames of a thirtieth of a second. Every each-th one draws a picture and the
        // others count as left out. Both counters are running totals that go on across calls, as
        // PictureRate expects, and must not be reset.
        void Frames(int count, int each)
        {
            for (int i = 1; i <= count; i++)
                rate.Frame(1 / 30f, i % each == 0 ? ++drawn : drawn, i % each == 0 ? leftOut : ++leftOut);
        }

        Frames(100, 1);
        Assert.Equal(30, 1 / rate.Average, .1);
        // A page that opens for a while.
        rate.Frame(4, ++drawn, leftOut);
        // One frame of four seconds may pull the rate down only a little; a plain mean over the
        // 101 frames would give about 14 a second.
        Assert.InRange(1 / rate.Average, 25, 30);
        Frames(400, 4);
        // One picture in four frames at 30 frames a second makes 30 / 4 = 7.5.
        Assert.Equal(7.5, 1 / rate.Average, .1);
        // Where nobody looks nothing is drawn, and nothing is slow.
        for (int i = 0; i < 300; i++)
            rate.Frame(1 / 30f, i % 30 == 0 ? ++drawn : drawn, leftOut);
        Frames(100, 1);
        Assert.Equal(30, 1 / rate.Average, .1);
    }

    /// <summary>
    /// Without CPU and GPU times only the distance to the target counts: .0336 is under 1% over and
    /// meets it, .0345 is 3.5% over and does not. At .0342, 2.6% over, a target already met stays
    /// met, which keeps the answer from flickering. Otherwise the CPU or GPU is blamed only if it
    /// clearly takes longer than the other: .018 against .012 names the CPU, equal times name
    /// neither.
    /// </summary>
    [Theory]
    [InlineData(0, 0, .0336f, 1 / 30f, PerformanceBottleneck.Unknown, PerformanceBottleneck.TargetFrameRate)]
    [InlineData(0, 0, .0345f, 1 / 30f, PerformanceBottleneck.Unknown, PerformanceBottleneck.Unknown)]
    [InlineData(0, 0, .0342f, 1 / 30f, PerformanceBottleneck.TargetFrameRate, PerformanceBottleneck.TargetFrameRate)]
    [InlineData(.030f, .010f, .032f, .016f, PerformanceBottleneck.Unknown, PerformanceBottleneck.CPU)]
    [InlineData(.018f, .012f, .032f, .016f, PerformanceBottleneck.Unknown, PerformanceBottleneck.CPU)]
    [InlineData(.012f, .012f, .032f, .016f, PerformanceBottleneck.Unknown, PerformanceBottleneck.Unknown)]
    [InlineData(.012f, .033f, .032f, .016f, PerformanceBottleneck.Unknown, PerformanceBottleneck.GPU)]
    public void What_holds_up_the_frames(float cpu, float gpu, float overall, float target, PerformanceBottleneck before, PerformanceBottleneck now) =>
        Assert.Equal(now, BottleneckUtil.DetermineBottleneck(before, cpu, gpu, overall, target));

    [Fact]
    public void A_mean_forgets_and_a_trend_is_the_slope()
    {
        // Room for three values: after 1 to 4 the 1 has dropped out, leaving (2 + 3 + 4) / 3 = 3.
        // While empty, the caller's fallback comes back.
        var mean = new RunningAverage(3);
        Assert.Equal(5, mean.GetAverageOr(5));
        for (int i = 1; i <= 4; i++)
            mean.AddValue(i);
        Assert.Equal((3, 4), (mean.GetAverageOr(0), mean.GetMostRecentValueOr(0)));

        // Feeds 40 seconds of temperatures, ten a second, whose cubes follow the given function.
        // The cube root is taken here because the trend is the slope of the cubed level.
        float Trend(Func<int, float> cubed)
        {
            var trend = new TemperatureTrend(false);
            for (int i = 0; i < 400; i++)
                trend.Update(0, MathF.Cbrt(cubed(i)), false, i / 10f);
            return trend.ThermalTrend;
        }

        // A cube rising .01 a second gives 1 and one rising .0025 gives .5, so a quarter of the
        // slope still counts for half.
        Assert.Equal([1, 0, .5f, -1], new[] { Trend(i => i * .001f), Trend(_ => .4f), Trend(i => i * .00025f), Trend(i => 1 - i * .001f) }.Select(t => MathF.Round(t, 2)));
    }

    [Fact]
    public void Heat_is_learned_from_the_first_warnings()
    {
        var tracker = new ThermalStateTracker();
        // Puts the reading on the Manager first, since Update takes no arguments and looks there.
        StateAction At(WarningLevel warning, float temperature, float trend)
        {
            Manager.ThermalMetrics = new() { WarningLevel = warning, TemperatureLevel = temperature, TemperatureTrend = trend };
            return tracker.Update();
        }

        // At the same mild temperature the trend alone decides: falling lets the load rise, rising
        // lowers it.
        Assert.Equal([StateAction.Increase, StateAction.Decrease], [At(WarningLevel.NoWarning, .5f, -.2f), At(WarningLevel.NoWarning, .5f, .3f)]);
        Assert.Equal(StateAction.Stale, At(WarningLevel.ThrottlingImminent, .7f, 0));
        // The tracker has now seen a warning at .7 and throttling at .9. So .9 without any warning
        // still calls for a fast decrease, and .85, between the two, for an ordinary one.
        Assert.Equal([StateAction.FastDecrease, StateAction.FastDecrease, StateAction.Decrease], [At(WarningLevel.Throttling, .9f, 0), At(WarningLevel.NoWarning, .9f, 0), At(WarningLevel.NoWarning, .85f, 0)]);
    }

    /// <summary>
    /// A device that cuts the CPU request to Granted and leaves the GPU's alone. It reports success
    /// even then, so only the ref value shows the cut. The default of 9 lies above the maximum of 4
    /// and never cuts.
    /// </summary>
    sealed class Levels : IDevicePerformanceLevelControl
    {
        public int Granted = 9;
        public int MaxCpuPerformanceLevel => 4;
        public int MaxGpuPerformanceLevel => 4;
        public bool EnableCpuBoost() => false;
        public bool EnableGpuBoost() => false;

        public bool SetPerformanceLevel(ref int cpu, ref int gpu)
        {
            cpu = Math.Min(cpu, Granted);
            return true;
        }
    }

    [Fact]
    public void A_controller_raises_what_is_short_and_lowers_both_when_the_rate_has_held()
    {
        var control = new DevicePerformanceControlImpl(new Levels()) { CpuLevel = 2, GpuLevel = 3 };
        var manager = Manager;
        var controller = new AutoPerformanceLevelController(control, manager, manager);
        string At(float time, PerformanceBottleneck bottleneck)
        {
            manager.PerformanceMetrics = new() { PerformanceBottleneck = bottleneck };
            controller.UpdateImpl(time);
            return $"{control.CpuLevel}{control.GpuLevel}";
        }

        // The bottleneck's own level goes up by one, but not again too soon: four seconds after
        // the raise at 6 nothing happens, after six it does. At 18 the GPU is already at its
        // maximum of 4.
        Assert.Equal(["33", "33", "34", "34"], [At(6, PerformanceBottleneck.CPU), At(10, PerformanceBottleneck.GPU), At(12, PerformanceBottleneck.GPU), At(18, PerformanceBottleneck.GPU)]);
        // With the target met both levels go down together, again with a pause: three seconds are
        // too short, five are enough.
        Assert.Equal(["23", "23", "12"], [At(61, PerformanceBottleneck.TargetFrameRate), At(64, PerformanceBottleneck.TargetFrameRate), At(66, PerformanceBottleneck.TargetFrameRate)]);
        (controller.TargetFrameTime, manager.FrameTiming) = (1 / 30f, new() { AverageCpuFrameTime = .03f, AverageGpuFrameTime = .029f });
        // With a target of 33.3 ms and both sides close to it, the CPU at 30 ms keeps its level
        // and only the GPU at 29 ms goes down.
        Assert.Equal("11", At(80, PerformanceBottleneck.TargetFrameRate));
    }

    [Fact]
    public void A_device_may_grant_less_than_was_asked_for()
    {
        var control = new DevicePerformanceControlImpl(new Levels { Granted = 1 }) { CpuLevel = 3, GpuLevel = 2 };
        Assert.True(control.Update(out var change));
        // The change reports the levels asked for, 3 and 2, even though the device granted the CPU
        // only 1.
        Assert.Equal((3, 2, 0, 0), (change.CpuLevel, change.GpuLevel, change.CpuLevelDelta, change.GpuLevelDelta));
        // The shortfall must not look like a new request, or the device would be asked again at
        // every update.
        Assert.False(control.Update(out _));
        control.PerformanceControlMode = PerformanceControlMode.System;
        Assert.True(control.Update(out change));
        // Under System control the levels read -1. That switch is reported once, and the next
        // Update finds nothing to do.
        Assert.Equal((-1, -1, false), (change.CpuLevel, control.CurrentGpuLevel, control.Update(out _)));
        var none = new DevicePerformanceControlImpl(null) { CpuLevel = 3 };
        // Without a device a level that was set does not stick, and -1 stands for no level.
        Assert.Equal((false, -1, -1), (none.Update(out _), none.CpuLevel, none.MaxCpuPerformanceLevel));
    }
}
