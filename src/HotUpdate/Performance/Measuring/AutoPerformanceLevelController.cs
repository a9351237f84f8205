/*
 * Moves processor levels by single steps, according to the bottleneck reported. Update is to be
 * called regularly and hands over to UpdateImpl while the controller is enabled, which reads the
 * bottleneck from the metrics and asks the Allow methods before it raises or lowers. How long a
 * bottleneck has lasted comes from OnBottleneckChange, so the status object must raise its event
 * as well as show the value. The timestamps keep changes apart and hold a raised level for a
 * while.
 */
namespace Kivoro.DynamicPerformance;

/// <summary>
/// Sets the levels of a device's processors step by step: up for the one that holds up frames, down for both when the frame rate has held for a while.
/// It keeps away from heat, and from going back and forth.
/// </summary>
public class AutoPerformanceLevelController
{
    const string m_FeatureName = "Auto Performance Control";
    /// <summary>
    /// Seconds for which the bottleneck has to stay unknown before a raise is tried.
    /// </summary>
    const float UnknownPatience = 10;

    readonly IDevicePerformanceControl m_PerfControl;
    readonly IPerformanceStatus m_PerfStats;
    readonly IThermalStatus m_ThermalStats;
    float m_LastChangeTimeStamp, m_LastCpuLevelRaiseTimeStamp, m_LastGpuLevelRaiseTimeStamp, m_TargetFrameRateHitTimestamp, m_BottleneckUnknownTimestamp;
    /// <summary>
    /// The first flag allows one trial raise for each stretch without a known bottleneck; a known
    /// one clears it.
    /// </summary>
    bool m_TriedToResolveUnknownBottleneck, m_Enabled;

    public AutoPerformanceLevelController(IDevicePerformanceControl perfControl, IPerformanceStatus perfStat, IThermalStatus thermalStat)
    {
        (m_PerfControl, m_PerfStats, m_ThermalStats) = (perfControl, perfStat, thermalStat);
        // Also heard while disabled, so the times are right when the controller is switched on.
        perfStat.PerformanceBottleneckChangeEvent += OnBottleneckChange;
    }

    /// <summary>Seconds; without a target the frame rate alone decides.</summary>
    public float TargetFrameTime { get; set; } = -1;

    /// <summary>Parts of the target within which a level may go down.</summary>
    public float AllowedCpuActiveTimeRatio { get; set; } = .8f;
    public float AllowedGpuActiveTimeRatio { get; set; } = .9f;

    /// <summary>Seconds in which a raised level stays.</summary>
    public float CpuLevelBounceAvoidanceThreshold { get; set; } = 10;
    public float GpuLevelBounceAvoidanceThreshold { get; set; } = 10;

    /// <summary>Seconds between two changes.</summary>
    public float UpdateInterval { get; set; } = 5;

    /// <summary>Seconds that the frame rate has to hold before a level goes down.</summary>
    public float MinTargetFrameRateHitTime { get; set; } = 10;

    /// <summary>Nothing is raised from this heat on.</summary>
    public float MaxTemperatureLevel { get; set; } = .9f;

    static float Now => (float)Time.Now;

    public bool Enabled
    {
        get => m_Enabled;
        set
        {
            // Setting the same value again sends no event to the analytics.
            if (m_Enabled == value)
                return;
            m_Enabled = value;
            DynamicPerformanceAnalytics.SendDynamicFeatureUpdateEvent(m_FeatureName, value);
        }
    }

    public void Update()
    {
        if (m_Enabled)
            UpdateImpl(Now);
    }

    /// <summary>
    /// The timestamp has to come from the same clock as Now, since it is compared with times that
    /// OnBottleneckChange and Override take from there.
    /// </summary>
    public void UpdateImpl(float timestamp)
    {
        // After a change at 20 the next can come at 25.
        if (timestamp - m_LastChangeTimeStamp < UpdateInterval)
            return;
        switch (m_PerfStats.PerformanceMetrics.PerformanceBottleneck)
        {
            // Unknown since 30 means a try after 40. A case whose condition fails does nothing,
            // and the next call looks again.
            case PerformanceBottleneck.Unknown when !m_TriedToResolveUnknownBottleneck && timestamp - m_BottleneckUnknownTimestamp > UnknownPatience:
                // Settled before the raise, which may reach the maximum and turn the answer to
                // false. If heat forbids both, it stays false and a later call may still try.
                m_TriedToResolveUnknownBottleneck = AllowRaiseCpuLevel() || AllowRaiseGpuLevel();
                // The CPU goes first; the GPU has its turn only when the CPU can't go up.
                if (AllowRaiseCpuLevel())
                    RaiseCpuLevel(timestamp);
                else if (AllowRaiseGpuLevel())
                    RaiseGpuLevel(timestamp);
                break;
            case PerformanceBottleneck.CPU when AllowRaiseCpuLevel():
                RaiseCpuLevel(timestamp);
                break;
            case PerformanceBottleneck.GPU when AllowRaiseGpuLevel():
                RaiseGpuLevel(timestamp);
                break;
            case PerformanceBottleneck.TargetFrameRate when timestamp - m_TargetFrameRateHitTimestamp > MinTargetFrameRateHitTime:
                // Both may go down in one call, as the interval is checked only at the top.
                if (AllowLowerCpuLevel(timestamp))
                    LowerCpuLevel(timestamp);
                if (AllowLowerGpuLevel(timestamp))
                    LowerGpuLevel(timestamp);
                break;
        }
    }

    /// <summary>
    /// At exactly the maximum nothing is raised any more, while an unknown heat of -1 does not stop
    /// a raise.
    /// </summary>
    public bool AllowRaiseLevels() => m_ThermalStats.ThermalMetrics.TemperatureLevel < MaxTemperatureLevel;

    public bool AllowRaiseCpuLevel() => m_PerfControl.CpuLevel < m_PerfControl.MaxCpuPerformanceLevel && AllowRaiseLevels();

    public bool AllowRaiseGpuLevel() => m_PerfControl.GpuLevel < m_PerfControl.MaxGpuPerformanceLevel && AllowRaiseLevels();

    public bool AllowLowerCpuLevel(float timestamp) =>
        m_PerfControl.CpuLevel > Constants.MinCpuPerformanceLevel && timestamp - m_LastCpuLevelRaiseTimeStamp > CpuLevelBounceAvoidanceThreshold
        && HasTime(m_PerfStats.FrameTiming.AverageCpuFrameTime, AllowedCpuActiveTimeRatio);

    public bool AllowLowerGpuLevel(float timestamp) =>
        m_PerfControl.GpuLevel > Constants.MinGpuPerformanceLevel && timestamp - m_LastGpuLevelRaiseTimeStamp > GpuLevelBounceAvoidanceThreshold
        && HasTime(m_PerfStats.FrameTiming.AverageGpuFrameTime, AllowedGpuActiveTimeRatio);

    /// <summary>
    /// A missing target or a missing measurement counts as having time. With a target of .02 and a
    /// ratio of .8 the limit is .016: .015 may go down, .017 may not.
    /// </summary>
    bool HasTime(float spent, float ratio) => TargetFrameTime <= 0 || spent <= 0 || spent < ratio * TargetFrameTime;

    /// <summary>
    /// Does not check the limits itself; UpdateImpl asks AllowRaiseCpuLevel first, and other
    /// callers have to do likewise.
    /// </summary>
    public void RaiseCpuLevel(float timestamp)
    {
        m_PerfControl.CpuLevel++;
        m_LastChangeTimeStamp = m_LastCpuLevelRaiseTimeStamp = timestamp;
    }

    public void RaiseGpuLevel(float timestamp)
    {
        m_PerfControl.GpuLevel++;
        m_LastChangeTimeStamp = m_LastGpuLevelRaiseTimeStamp = timestamp;
    }

    public void LowerCpuLevel(float timestamp)
    {
        m_PerfControl.CpuLevel--;
        // Only the common time is set, so a raise may follow after UpdateInterval, whereas a
        // lowering after a raise also waits for the bounce threshold.
        m_LastChangeTimeStamp = timestamp;
    }

    public void LowerGpuLevel(float timestamp)
    {
        m_PerfControl.GpuLevel--;
        m_LastChangeTimeStamp = timestamp;
    }

    /// <summary>Both at once; what is raised stays for a while.</summary>
    public void Override(int requestedCpuLevel, int requestedGpuLevel)
    {
        // Counts as a change, so UpdateImpl leaves the requested levels alone for at least
        // UpdateInterval.
        m_LastChangeTimeStamp = Now;
        // Compared before the levels are overwritten below, or no raise would be seen.
        if (m_PerfControl.CpuLevel < requestedCpuLevel)
            m_LastCpuLevelRaiseTimeStamp = Now;
        if (m_PerfControl.GpuLevel < requestedGpuLevel)
            m_LastGpuLevelRaiseTimeStamp = Now;
        (m_PerfControl.CpuLevel, m_PerfControl.GpuLevel) = (requestedCpuLevel, requestedGpuLevel);
    }

    void OnBottleneckChange(PerformanceBottleneckChangeEventArgs change)
    {
        if (change.PerformanceBottleneck == PerformanceBottleneck.Unknown)
        {
            // The wait starts again, but the flag of the trial raise stays, so repeated reports of
            // Unknown do not earn another raise.
            m_BottleneckUnknownTimestamp = Now;
            return;
        }
        m_TriedToResolveUnknownBottleneck = false;
        if (change.PerformanceBottleneck == PerformanceBottleneck.TargetFrameRate)
            m_TargetFrameRateHitTimestamp = Now;
    }
}
