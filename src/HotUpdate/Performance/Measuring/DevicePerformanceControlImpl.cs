/*
 * Holds the levels somebody wants until Update takes them to the device and reports a change for
 * the caller to pass on. Wanted and current levels are kept apart, so the device is asked only
 * when they differ.
 */
using Kivoro.DynamicPerformance.Provider;

namespace Kivoro.DynamicPerformance;

/// <summary>Asks the device for the levels of its processors that somebody wants.</summary>
public class DevicePerformanceControlImpl(IDevicePerformanceLevelControl performanceLevelControl) : IDevicePerformanceControl
{
    const int Unknown = Constants.UnknownPerformanceLevel;

    /// <summary>
    /// May be null; then the maxima are unknown and each request counts as refused.
    /// </summary>
    readonly IDevicePerformanceLevelControl m_PerformanceLevelControl = performanceLevelControl;

    /// <summary>Always off.</summary>
    public bool AutomaticPerformanceControl { get => false; set { } }

    public PerformanceControlMode PerformanceControlMode { get; set; } = PerformanceControlMode.Automatic;
    public int MaxCpuPerformanceLevel => m_PerformanceLevelControl?.MaxCpuPerformanceLevel ?? Unknown;
    public int MaxGpuPerformanceLevel => m_PerformanceLevelControl?.MaxGpuPerformanceLevel ?? Unknown;
    /// <summary>
    /// The wish, which Update resets to unknown when the device refuses it.
    /// </summary>
    public int CpuLevel { get; set; } = Unknown;
    public int GpuLevel { get; set; } = Unknown;

    /// <summary>As they were granted last.</summary>
    public int CurrentCpuLevel { get; set; } = Unknown;
    public int CurrentGpuLevel { get; set; } = Unknown;
    public bool CpuPerformanceBoost { get; set; }
    public bool GpuPerformanceBoost { get; set; }
    public float BatteryLevel => Power.Battery;
    public float Brightness => 1;

    /// <returns>Whether the levels have changed.</returns>
    public bool Update(out PerformanceLevelChangeEventArgs changeArgs)
    {
        changeArgs = new() { PerformanceControlMode = PerformanceControlMode };
        if (PerformanceControlMode == PerformanceControlMode.System)
        {
            // Giving up control is reported once. The wishes stay, so they are asked for again
            // when the mode leaves System.
            if (CurrentCpuLevel == Unknown && CurrentGpuLevel == Unknown)
                return false;
            (changeArgs.CpuLevel, changeArgs.GpuLevel) = (CurrentCpuLevel, CurrentGpuLevel) = (Unknown, Unknown);
            return true;
        }
        // Nothing is wanted, or both wishes are already current. With only one level unknown the
        // device is still asked, and gets -1 for that one.
        if (CpuLevel == Unknown && GpuLevel == Unknown || CpuLevel == CurrentCpuLevel && GpuLevel == CurrentGpuLevel)
            return false;
        int cpu = CpuLevel, gpu = GpuLevel;
        // Copies go by reference, so the device's answer can be compared with the wish. After a
        // refusal all levels are unknown, and the device is not asked again until somebody sets
        // one.
        if (m_PerformanceLevelControl?.SetPerformanceLevel(ref cpu, ref gpu) != true)
        {
            (CpuLevel, GpuLevel, CurrentCpuLevel, CurrentGpuLevel) = (Unknown, Unknown, Unknown, Unknown);
            return false;
        }
        (changeArgs.CpuLevelDelta, changeArgs.GpuLevelDelta) = (ComputeDelta(CurrentCpuLevel, cpu), ComputeDelta(CurrentGpuLevel, gpu));
        if (cpu != CpuLevel || gpu != GpuLevel)
            Log.Info($"Requested CPU level {CpuLevel} and GPU level {GpuLevel} was overriden by System with CPU level {cpu} and GPU level {gpu}");
        (changeArgs.CpuLevel, changeArgs.GpuLevel) = (CurrentCpuLevel, CurrentGpuLevel) = (CpuLevel, GpuLevel);
        return true;
    }

    /// <summary>
    /// From 2 to 4 is 2; from -1 to 4 is 0, because -1 is no level to count from.
    /// </summary>
    public static int ComputeDelta(int oldLevel, int newLevel) => oldLevel < 0 || newLevel < 0 ? 0 : newLevel - oldLevel;
}
