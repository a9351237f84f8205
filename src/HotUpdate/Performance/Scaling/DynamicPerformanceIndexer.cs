/*
 * Trades picture quality for frame time and heat, one level of one scaler at a time. Update first
 * sorts scalers that were switched on or off into the right list, then asks the thermal and the
 * performance tracker what they want, and lets Act take a step when TimeUntilNextAction has run
 * down. Act picks a scaler by CalculateCost and sets the next wait. The step goes through
 * ApplyScaler or UnapplyScaler, which keep level and list in agreement, and the efficiency tracker
 * measures its effect until the next action is due.
 */
using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>
/// Applies scalers one step after the other while frames take too long or the device gets hot, and takes them back when there is time again.
/// It steers only for the workshop: everybody else has the quality levels, and two hands on one picture would fight.
/// </summary>
public class DynamicPerformanceIndexer(IDynamicPerformanceSettings settings)
{
    const int Samples = 120;

    /// <summary>
    /// Level 0 belongs among the unapplied, anything above among the applied. A scaler that is
    /// switched off waits in the third list and keeps its level there.
    /// </summary>
    readonly List<DynamicPerformanceScaler> m_UnappliedScalers = [], m_AppliedScalers = [], m_DisabledScalers = [];
    readonly ThermalStateTracker m_ThermalStateTracker = new();
    readonly PerformanceStateTracker m_PerformanceStateTracker = new(Samples);
    readonly DynamicPerformanceScalerEfficiencyTracker m_ScalerEfficiencyTracker = new();
    readonly IDynamicPerformanceSettings m_Settings = settings;

    /// <summary>
    /// Begins with a full wait, so the first Update calls gather figures before a scaler moves. The
    /// indexer settings must exist at construction, though Update later copes with their being
    /// null.
    /// </summary>
    public float TimeUntilNextAction { get; set; } = settings.indexerSettings.thermalActionDelay;
    public StateAction ThermalAction { get; set; }
    public StateAction PerformanceAction { get; set; }

    /// <summary>Those at full quality, then those below it, then those that are switched off.</summary>
    internal List<DynamicPerformanceScaler> All => [.. m_UnappliedScalers, .. m_AppliedScalers, .. m_DisabledScalers];

    public void GetAppliedScalers(List<DynamicPerformanceScaler> scalers) => Fill(scalers, m_AppliedScalers);
    public void GetUnappliedScalers(List<DynamicPerformanceScaler> scalers) => Fill(scalers, m_UnappliedScalers);
    public void GetDisabledScalers(List<DynamicPerformanceScaler> scalers) => Fill(scalers, m_DisabledScalers);

    /// <summary>
    /// Copies, so the caller can walk its list while the indexer moves scalers between its own.
    /// What the caller had in it is lost.
    /// </summary>
    static void Fill(List<DynamicPerformanceScaler> into, List<DynamicPerformanceScaler> from)
    {
        into.Clear();
        into.AddRange(from);
    }

    public void Update()
    {
        // The pattern refuses both missing and inactive settings. The holder has to exist because
        // costs and frame times are read from it further down. While this returns, the wait stands
        // still and levels stay as they are.
        if (DynamicPerformanceHolder.Instance == null || m_Settings.indexerSettings is not { Active: true } delays)
            return;
        // Comes before any choice: UnapplyHighestCostScaler doesn't look at Enabled and relies on
        // the applied list being sorted out here.
        DeactivateDisabled(m_UnappliedScalers);
        DeactivateDisabled(m_AppliedScalers);
        ActivateEnabled();
        ThermalAction = m_ThermalStateTracker.Update();
        PerformanceAction = m_PerformanceStateTracker.Update();
        if (DynamicPerformanceProfilerStats.IsWatched)
            Report();
        // Stops at 0 and acts in the same call: with 0.01 left and a frame of 0.016 the wait is
        // over now.
        TimeUntilNextAction = Math.Max(TimeUntilNextAction - Time.Delta, 0);
        if (TimeUntilNextAction > 0)
            return;
        // Must come before Act, which may start a new measurement and overwrite the figures of the
        // last step.
        if (m_ScalerEfficiencyTracker.IsRunning)
            m_ScalerEfficiencyTracker.Stop();
        Act(delays);
    }

    void Report()
    {
        foreach (var scaler in All)
            DynamicPerformanceProfilerStats.EmitScalerDataToProfilerStream(
                scaler.Name, scaler.Enabled, scaler.OverrideLevel, scaler.CurrentLevel, scaler.Scale, m_AppliedScalers.Contains(scaler), scaler.MaxLevel);
        DynamicPerformanceProfilerStats.FlushScalerDataToProfilerStream();
    }

    void Act(DynamicPerformanceIndexerSettings delays)
    {
        // The first matching arm wins, so the order is a ranking: a thermal Decrease goes before
        // anything performance asks for. A performance Increase beside a thermal Stale matches no
        // arm; the wait then stays 0 and the next Update asks again. A matching arm sets the wait
        // even if no scaler could be stepped.
        switch (ThermalAction, PerformanceAction)
        {
            case (StateAction.Increase or StateAction.Stale, StateAction.Stale):
                UnapplyHighestCostScaler();
                TimeUntilNextAction = delays.thermalActionDelay;
                break;
            case (StateAction.Decrease, _):
                ApplyLowestCostScaler();
                TimeUntilNextAction = delays.thermalActionDelay;
                break;
            case (_, StateAction.Decrease):
                ApplyLowestCostScaler();
                TimeUntilNextAction = delays.performanceActionDelay;
                break;
            // Urgent steps wait half as long: a delay of 10 becomes 5. A thermal FastDecrease
            // beside a performance Decrease has already gone to the arm above, with the full
            // performance delay.
            case (StateAction.FastDecrease, _):
                ApplyLowestCostScaler();
                TimeUntilNextAction = delays.thermalActionDelay / 2;
                break;
            case (_, StateAction.FastDecrease):
                ApplyLowestCostScaler();
                TimeUntilNextAction = delays.performanceActionDelay / 2;
                break;
        }
    }

    void DeactivateDisabled(List<DynamicPerformanceScaler> from)
    {
        // Backwards, so that RemoveAt only shifts entries already looked at.
        for (int i = from.Count - 1; i >= 0; i--)
        {
            var scaler = from[i];
            if (scaler.Enabled || m_DisabledScalers.Contains(scaler))
                continue;
            scaler.Deactivate();
            m_DisabledScalers.Add(scaler);
            from.RemoveAt(i);
        }
    }

    void ActivateEnabled()
    {
        for (int i = m_DisabledScalers.Count - 1; i >= 0; i--)
        {
            var scaler = m_DisabledScalers[i];
            if (!scaler.Enabled)
                continue;
            // AddScaler looks only into the other two lists, so the entry still present here
            // doesn't stop it.
            scaler.Activate();
            AddScaler(scaler);
            m_DisabledScalers.RemoveAt(i);
        }
    }

    /// <summary>By its level: one that comes back below full quality can be taken back.</summary>
    public void AddScaler(DynamicPerformanceScaler scaler)
    {
        if (!m_UnappliedScalers.Contains(scaler) && !m_AppliedScalers.Contains(scaler))
            (scaler.NotLeveled ? m_UnappliedScalers : m_AppliedScalers).Add(scaler);
    }

    public void RemoveScaler(DynamicPerformanceScaler scaler)
    {
        // An unapplied scaler is at level 0 and has nothing to undo. An applied one is first
        // walked down to 0, so that its hooks run for each level.
        if (m_UnappliedScalers.Remove(scaler) || !m_AppliedScalers.Contains(scaler))
            return;
        while (!scaler.NotLeveled)
            scaler.DecreaseLevel();
        m_AppliedScalers.Remove(scaler);
    }

    public void ApplyScaler(DynamicPerformanceScaler scaler)
    {
        // Asked before the level rises: afterwards NotLeveled would be false and the scaler would
        // stay in the wrong list.
        if (scaler.NotLeveled)
        {
            m_UnappliedScalers.Remove(scaler);
            m_AppliedScalers.Add(scaler);
        }
        scaler.IncreaseLevel();
    }

    public void UnapplyScaler(DynamicPerformanceScaler scaler)
    {
        // The other way round from ApplyScaler: only after the level has fallen is it known
        // whether 0 is reached.
        scaler.DecreaseLevel();
        if (!scaler.NotLeveled)
            return;
        m_AppliedScalers.Remove(scaler);
        m_UnappliedScalers.Add(scaler);
    }

    public void UnapplyAllScalers()
    {
        // Resets the wait, or the next Update could apply a scaler again at once.
        TimeUntilNextAction = m_Settings.indexerSettings.thermalActionDelay;
        // The first entry leaves the list when it reaches 0 and the next moves up. Levels 2 and 1
        // take three rounds.
        while (m_AppliedScalers.Count > 0)
            UnapplyScaler(m_AppliedScalers[0]);
    }

    public void UpdateOverrideLevel(DynamicPerformanceScaler scaler)
    {
        if (scaler.OverrideLevel == DynamicPerformanceScaler.Free)
            return;
        // A wish beyond the range ends at its edge: 7 with a MaxLevel of 3 gives 3. The level then
        // moves by single steps, so lists and hooks follow.
        int wanted = Math.Clamp(scaler.OverrideLevel, 0, scaler.MaxLevel);
        while (scaler.CurrentLevel < wanted)
            ApplyScaler(scaler);
        while (scaler.CurrentLevel > wanted)
            UnapplyScaler(scaler);
    }

    /// <summary>Of equals the first.</summary>
    void ApplyLowestCostScaler()
    {
        DynamicPerformanceScaler chosen = null;
        int least = int.MaxValue;
        // Unapplied scalers stand in front, so at equal cost one of them is taken before one
        // already lowered. A scaler with a forced level is left out.
        foreach (var scaler in (IEnumerable<DynamicPerformanceScaler>)[.. m_UnappliedScalers, .. m_AppliedScalers])
            if (scaler is { Enabled: true, OverrideLevel: DynamicPerformanceScaler.Free, IsMaxLevel: false } && scaler.CalculateCost() is var cost && cost < least)
                (chosen, least) = (scaler, cost);
        if (chosen is null)
            return;
        m_ScalerEfficiencyTracker.Start(chosen);
        ApplyScaler(chosen);
    }

    void UnapplyHighestCostScaler()
    {
        DynamicPerformanceScaler chosen = null;
        int most = int.MinValue;
        foreach (var scaler in m_AppliedScalers)
            if (scaler.OverrideLevel == DynamicPerformanceScaler.Free && scaler.CalculateCost() is var cost && cost > most)
                (chosen, most) = (scaler, cost);
        if (chosen is null)
            return;
        m_ScalerEfficiencyTracker.Start(chosen);
        UnapplyScaler(chosen);
    }
}

/// <summary>What a step of a scaler has changed, from that step to the next.</summary>
class DynamicPerformanceScalerEfficiencyTracker
{
    const float Milliseconds = 1000;

    DynamicPerformanceScaler m_Scaler;
    float m_LastAverageGpuFrameTime, m_LastAverageCpuFrameTime;

    public bool IsRunning => m_Scaler != null;

    static FrameTiming Now => DynamicPerformanceHolder.Instance.PerformanceStatus.FrameTiming;

    public void Start(DynamicPerformanceScaler scaler) => (m_Scaler, m_LastAverageGpuFrameTime, m_LastAverageCpuFrameTime) = (scaler, Now.AverageGpuFrameTime, Now.AverageCpuFrameTime);

    public void Stop()
    {
        // The cast cuts towards 0: from 0.0162 to 0.0140 is -2.2, stored as -2, and less than one
        // millisecond counts as 0. Call it only while IsRunning.
        m_Scaler.GpuImpact = (int)((Now.AverageGpuFrameTime - m_LastAverageGpuFrameTime) * Milliseconds);
        m_Scaler.CpuImpact = (int)((Now.AverageCpuFrameTime - m_LastAverageCpuFrameTime) * Milliseconds);
        m_Scaler = null;
    }
}
