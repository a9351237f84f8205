using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Provider;

namespace Kivoro.DynamicPerformance;

/// <summary>What some platforms know of heat and load, and let a program decide.</summary>
public interface IPlatformPerformance
{
    /// <summary>Begins by itself, without being asked to.</summary>
    bool StartsItself { get; }
    bool Initialized { get; }
    bool Active { get; }
    Feature Capabilities { get; }
    float DataCollectionFrequency { get; set; }

    /// <summary>0 cool, 1 about to be slowed down, 2 slowed down.</summary>
    int ThermalWarning { get; }
    float TemperatureLevel { get; }
    float TemperatureTrend { get; }
    FrameTiming FrameTiming { get; }
    PerformanceMetrics Metrics { get; }
    PerformanceDataRecord Data { get; }

    bool AutomaticPerformanceControl { get; }
    PerformanceControlMode PerformanceControlMode { get; }
    int MaxCpuPerformanceLevel { get; }
    int MaxGpuPerformanceLevel { get; }
    int CpuLevel { get; set; }
    int GpuLevel { get; set; }
    bool CpuPerformanceBoost { get; set; }
    bool GpuPerformanceBoost { get; set; }

    bool Logging { get; }
    int LoggingFrequencyInFrames { get; }

    /// <summary>Null without settings.</summary>
    bool? AutomaticPerformanceMode { get; set; }

    /// <summary>Scalers of its own by name, and whether they are on.</summary>
    IReadOnlyList<(string Name, Action<bool> Switch)> Scalers { get; }

    event PerformanceBottleneckChangeHandler BottleneckChanged;
    event PerformanceLevelChangeHandler LevelChanged;
    event PerformanceBoostChangeHandler BoostChanged;

    void Initialize();
}

public static class PlatformPerformance
{
    static PlatformPerformance() => TestReset.Register(static () => (Instance, SetUp) = (null, null));

    /// <summary>Null until it has begun, and where nothing measures.</summary>
    public static IPlatformPerformance Instance { get; set; }

    /// <summary>Makes the instance, where there can be one.</summary>
    public static Action SetUp { get; set; }
}
