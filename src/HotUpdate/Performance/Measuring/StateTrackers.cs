using System.Collections.Generic;
using System.Linq;

namespace Kivoro.DynamicPerformance;

/// <summary>What to do with the quality.</summary>
public enum StateAction { Stale, Increase, Decrease, FastDecrease }

/// <summary>Judges by heat. It learns at which temperatures the device begins to warn and to slow down.</summary>
public class ThermalStateTracker
{
    const float Unlearned = 1;

    float warningTemp = Unlearned, throttlingTemp = Unlearned;

    public StateAction Update()
    {
        var metrics = DynamicPerformanceHolder.Instance.ThermalStatus.ThermalMetrics;
        var (warning, temperature, trend) = (metrics.WarningLevel, metrics.TemperatureLevel, metrics.TemperatureTrend);
        if (warning == WarningLevel.ThrottlingImminent && warningTemp == Unlearned)
            warningTemp = temperature;
        if (warning == WarningLevel.Throttling && throttlingTemp == Unlearned)
            throttlingTemp = temperature;
        if (warning == WarningLevel.Throttling || temperature >= throttlingTemp)
            return StateAction.FastDecrease;
        if (warning == WarningLevel.ThrottlingImminent || temperature >= warningTemp)
            return temperature > (warningTemp + throttlingTemp) / 2 ? StateAction.Decrease : trend <= 0 ? StateAction.Stale : trend <= .5f ? StateAction.Decrease : StateAction.FastDecrease;
        if (warning != WarningLevel.NoWarning)
            return StateAction.Stale;
        return trend switch { <= 0 => StateAction.Increase, > .5f => StateAction.FastDecrease, > .1f => StateAction.Decrease, _ => StateAction.Stale };
    }
}

/// <summary>Judges by how far frames overrun their time. It never asks for more.</summary>
public class PerformanceStateTracker(int sampleCapacity)
{
    const float Much = .3f, Some = .15f;

    readonly Queue<float> m_Samples = new(sampleCapacity + 1);

    /// <summary>0 when frames are in time, 1 when they take twice as long.</summary>
    public float Trend { get; set; }

    public StateAction Update()
    {
        if (DynamicPerformanceHolder.Instance.PerformanceStatus.FrameTiming.AverageFrameTime is > 0 and var time)
        {
            m_Samples.Enqueue(time * DynamicPerformanceManager.EffectiveTargetFrameRate - 1);
            if (m_Samples.Count > sampleCapacity)
                m_Samples.Dequeue();
        }
        Trend = m_Samples.Count == 0 ? 0 : m_Samples.Average();
        return Trend >= Much ? StateAction.FastDecrease : Trend >= Some ? StateAction.Decrease : StateAction.Stale;
    }
}
