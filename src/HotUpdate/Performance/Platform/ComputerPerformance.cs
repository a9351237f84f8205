/*
 * Measures picture, CPU and GPU times at the end of each frame and works out from their averages
 * what limits the frame rate. Offer only leaves a way to create the instance; Initialize then
 * hooks Measure into the loop. Measure feeds the averages each frame, and every
 * DataCollectionFrequency frames Judge publishes them as FrameTiming and raises BottleneckChanged
 * if the verdict differs. Levels, boosts and heat answer with fixed values.
 */
using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Provider;

namespace Kivoro.DynamicPerformance;

/// <summary>What a computer can tell of its load: how long pictures take, and what holds them up. It has no levels to set, and says nothing of its heat.</summary>
public sealed class ComputerPerformance : IPlatformPerformance
{
    const int Unknown = Constants.UnknownPerformanceLevel;

    readonly PictureRate rate = new();
    readonly CpuTimeProvider cpu = new();
    readonly GpuTimeProvider gpu = new();
    readonly RunningAverage cpuTimes = new(), gpuTimes = new();

    PerformanceMetrics metrics = new() { CurrentCpuLevel = Unknown, CurrentGpuLevel = Unknown };

    /// <summary>
    /// The instance whose Measure is in the loop, kept so that the test reset can take it out
    /// again.
    /// </summary>
    static ComputerPerformance running;

    static ComputerPerformance() => TestReset.Register(static () =>
    {
        if (running != null)
            Loop.Remove(FramePhase.EndOfFrame, running.Measure);
        running = null;
    });

    /// <summary>It begins when the features ask for a platform.</summary>
    public static void Offer() => PlatformPerformance.SetUp = static () => PlatformPerformance.Instance ??= new ComputerPerformance();

    public bool StartsItself => false;
    public bool Initialized { get; private set; }
    public bool Active => Initialized;
    public Feature Capabilities => Feature.CpuFrameTime | Feature.GpuFrameTime | Feature.OverallFrameTime;

    /// <summary>Frames from one judgement to the next.</summary>
    public float DataCollectionFrequency { get; set; } = 10;

    public int ThermalWarning => Unknown;
    public float TemperatureLevel => Unknown;
    public float TemperatureTrend => 0;
    public FrameTiming FrameTiming { get; private set; }
    public PerformanceMetrics Metrics => metrics;

    /// <summary>
    /// Built anew at each read from the last judgement, with all three flags set whether or not the
    /// times have moved.
    /// </summary>
    public PerformanceDataRecord Data => new()
    {
        ChangeFlags = Capabilities, CpuFrameTime = FrameTiming.AverageCpuFrameTime, GpuFrameTime = FrameTiming.AverageGpuFrameTime, OverallFrameTime = FrameTiming.AverageFrameTime,
    };

    public bool AutomaticPerformanceControl => false;
    public PerformanceControlMode PerformanceControlMode => PerformanceControlMode.System;
    public int MaxCpuPerformanceLevel => Unknown;
    public int MaxGpuPerformanceLevel => Unknown;
    /// <summary>
    /// Setting a level or a boost is accepted and dropped; the getters go on giving the same
    /// answer.
    /// </summary>
    public int CpuLevel { get => Unknown; set { } }
    public int GpuLevel { get => Unknown; set { } }
    public bool CpuPerformanceBoost { get => false; set { } }
    public bool GpuPerformanceBoost { get => false; set { } }
    public bool Logging => DPLog.Enabled;
    public int LoggingFrequencyInFrames => 0;
    public bool? AutomaticPerformanceMode { get => null; set { } }
    public IReadOnlyList<(string Name, Action<bool> Switch)> Scalers => [];

    public event PerformanceBottleneckChangeHandler BottleneckChanged;
    /// <summary>
    /// Levels and boosts don't change here, so handlers aren't kept.
    /// </summary>
    public event PerformanceLevelChangeHandler LevelChanged { add { } remove { } }
    public event PerformanceBoostChangeHandler BoostChanged { add { } remove { } }

    public void Initialize()
    {
        // A second call must not add Measure again, or frames would be counted twice.
        if (Initialized)
            return;
        Initialized = true;
        running = this;
        Loop.Add(FramePhase.EndOfFrame, Measure);
    }

    void Measure()
    {
        rate.Frame(Time.UnscaledDelta, Drawing.FrameCount, Drawing.SkippedCount);
        // Both threads are read in the same call, so CpuFrameTime compares values taken together.
        cpu.LateUpdate();
        cpu.EndOfFrame();
        gpu.Measure();
        // An unknown time is -1 and would pull the average down, so it stays out.
        if (cpu.CpuFrameTime > 0)
            cpuTimes.AddValue(cpu.CpuFrameTime);
        if (gpu.GpuFrameTime > 0)
            gpuTimes.AddValue(gpu.GpuFrameTime);
        // At 10, frames 10, 20 and 30 are judged. Anything below 1 is treated as 1, since a
        // remainder by 0 would throw.
        if (Time.Frame % Math.Max((int)DataCollectionFrequency, 1) == 0)
            Judge();
    }

    void Judge()
    {
        // Published even when no picture has been drawn yet. The picture times are then 0, while
        // unknown CPU and GPU averages are -1.
        FrameTiming = new()
        {
            CurrentFrameTime = rate.Latest, AverageFrameTime = rate.Average,
            CurrentCpuFrameTime = cpu.CpuFrameTime, AverageCpuFrameTime = cpuTimes.GetAverageOr(-1),
            CurrentGpuFrameTime = gpu.GpuFrameTime, AverageGpuFrameTime = gpuTimes.GetAverageOr(-1),
        };
        if (rate.Average == 0)
            return;
        // The last argument is the time a frame may take: about 0.033 s at a target of 30. A
        // target of 0 or less counts as 1, which avoids dividing by 0 and gives a full second.
        var now = BottleneckUtil.DetermineBottleneck(
            metrics.PerformanceBottleneck, FrameTiming.AverageCpuFrameTime, FrameTiming.AverageGpuFrameTime, rate.Average, 1f / Math.Max(Runtime.TargetFrameRate, 1));
        if (now == metrics.PerformanceBottleneck)
            return;
        // Stored before the event, so a handler that reads Metrics finds the new verdict.
        metrics.PerformanceBottleneck = now;
        BottleneckChanged?.Invoke(new() { PerformanceBottleneck = now });
    }
}
