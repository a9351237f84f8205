/*
 * Holds the values that pass between platform, manager and level controller: readings of time,
 * load and heat, and what the change events carry. The readings and event data are structs, so
 * each receiver has its own copy, and a fresh one is all zeros, which for the levels is not the
 * same as unknown.
 */
namespace Kivoro.DynamicPerformance;

/// <summary>None: nobody measures it.</summary>
public enum WarningLevel { None, NoWarning, ThrottlingImminent, Throttling }

/// <summary>What keeps the frame rate down; the target rate means that all is well.</summary>
public enum PerformanceBottleneck { Unknown, CPU, GPU, TargetFrameRate }

/// <summary>
/// None is -1 so that Automatic is zero and thereby the mode of a fresh struct.
/// </summary>
public enum PerformanceControlMode { None = -1, Automatic, Manual, System }

/// <summary>Durations in seconds.</summary>
public struct FrameTiming
{
    public float CurrentFrameTime { get; set; }
    /// <summary>
    /// AverageFrame divides by this: .02 gives 50 frames a second, 0 gives infinity.
    /// </summary>
    public float AverageFrameTime { get; set; }
    public float CurrentGpuFrameTime { get; set; }
    public float AverageGpuFrameTime { get; set; }
    public float CurrentCpuFrameTime { get; set; }
    public float AverageCpuFrameTime { get; set; }

    /// <summary>Frames a second.</summary>
    public readonly float AverageFrame => 1 / AverageFrameTime;
}

/// <summary>Levels are -1 when unknown.</summary>
public struct PerformanceMetrics
{
    /// <summary>
    /// A fresh struct has 0 here, a real level, so whoever makes one without readings has to set
    /// -1.
    /// </summary>
    public int CurrentCpuLevel { get; set; }
    public int CurrentGpuLevel { get; set; }
    public PerformanceBottleneck PerformanceBottleneck { get; set; }
    public bool CpuPerformanceBoost { get; set; }
    public bool GpuPerformanceBoost { get; set; }

    /// <summary>Cores by size.</summary>
    public (int Big, int Medium, int Little) ClusterInfo { get; set; }
}

public struct ThermalMetrics
{
    public WarningLevel WarningLevel { get; set; }

    /// <summary>0 to 1.</summary>
    public float TemperatureLevel { get; set; }
    public float TemperatureTrend { get; set; }
}

public struct PerformanceBottleneckChangeEventArgs
{
    public PerformanceBottleneck PerformanceBottleneck { get; set; }
}

public struct PerformanceBoostChangeEventArgs
{
    public bool CpuBoost { get; set; }
    public bool GpuBoost { get; set; }
}

public struct PerformanceLevelChangeEventArgs
{
    /// <summary>
    /// -1 when control has passed to the system.
    /// </summary>
    public int CpuLevel { get; set; }
    /// <summary>
    /// New level less the old, or 0 when one of them is unknown, so 0 alone does not prove that
    /// nothing changed.
    /// </summary>
    public int CpuLevelDelta { get; set; }
    public int GpuLevel { get; set; }
    public int GpuLevelDelta { get; set; }
    public PerformanceControlMode PerformanceControlMode { get; set; }
    public bool ManualOverride { get; set; }
}

public delegate void PerformanceBottleneckChangeHandler(PerformanceBottleneckChangeEventArgs change);
public delegate void PerformanceBoostChangeHandler(PerformanceBoostChangeEventArgs change);
public delegate void PerformanceLevelChangeHandler(PerformanceLevelChangeEventArgs change);
/// <summary>
/// Carries the complete reading and not only the part that changed.
/// </summary>
public delegate void ThermalEventHandler(ThermalMetrics metrics);
