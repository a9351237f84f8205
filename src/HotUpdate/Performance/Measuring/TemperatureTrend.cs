/*
 * Fits a straight line by least squares to cubed temperature levels over time and scales its slope
 * to a trend. Update adds and drops samples in a ring, Count keeps four running sums in step with
 * it, and Judge works from those sums alone. With useProviderTrend, none of this runs and the
 * given trend is passed on.
 */
using System;

namespace Kivoro.DynamicPerformance;

/// <summary>Whether it gets hotter (up to 1) or cooler (down to -1): the slope through the last 20 seconds. Heat counts more the hotter it is.</summary>
public class TemperatureTrend(bool useProviderTrend)
{
    const int MeasurementTimeframeSeconds = 20, UpdateFrequency = 10, SamplesCapacity = MeasurementTimeframeSeconds * UpdateFrequency;
    const double SlopeAtMaxTrend = 0.005, Nothing = 0.00001;

    readonly bool m_UseProviderTrend = useProviderTrend;
    readonly float[] m_TimeStamps = new float[SamplesCapacity], m_Temperature = new float[SamplesCapacity];
    double m_SumX, m_SumY, m_SumXY, m_SumXX;
    int m_NumValues, m_NextValueIndex, m_OldestValueIndex;

    public float ThermalTrend { get; set; }

    public void Update(float temperatureTrendFromProvider, float newTemperatureLevel, bool changed, float newTemperatureTimestamp)
    {
        if (m_UseProviderTrend)
        {
            ThermalTrend = temperatureTrendFromProvider;
            return;
        }
        bool isDue = changed || m_NumValues == 0;
        if (m_NumValues > 0)
        {
            float oldest = m_TimeStamps[m_OldestValueIndex];
            // Spaces unchanged readings about a tenth of a second apart: with 30 samples and the
            // oldest at 5 s, the next is due at 8 s.
            isDue |= newTemperatureTimestamp >= m_NumValues / (float)UpdateFrequency + oldest;
            // One sample at most leaves for its age in a call. The trend is then judged again even
            // if nothing new is due, as the sums have changed.
            bool isOver = newTemperatureTimestamp - oldest > MeasurementTimeframeSeconds;
            if (isOver)
                PopOldest();
            else if (!isDue)
                return;
        }
        if (isDue)
        {
            // In a full ring the next slot is the oldest one. Its share must leave the sums before
            // Push overwrites it.
            if (m_NumValues == SamplesCapacity)
                PopOldest();
            // The cube makes a rise from 0.8 to 0.9 count 0.217, but one from 0.5 to 0.6 only
            // 0.091.
            Push(newTemperatureLevel * newTemperatureLevel * newTemperatureLevel, newTemperatureTimestamp);
        }
        Judge();
    }

    void Push(float value, float time)
    {
        (m_TimeStamps[m_NextValueIndex], m_Temperature[m_NextValueIndex]) = (time, value);
        m_NextValueIndex = (m_NextValueIndex + 1) % SamplesCapacity;
        m_NumValues++;
        Count(value, time, 1);
    }

    void PopOldest()
    {
        Count(m_Temperature[m_OldestValueIndex], m_TimeStamps[m_OldestValueIndex], -1);
        m_OldestValueIndex = (m_OldestValueIndex + 1) % SamplesCapacity;
        m_NumValues--;
    }

    void Count(double value, double time, int sign)
    {
        m_SumX += sign * time;
        m_SumY += sign * value;
        m_SumXY += sign * value * time;
        m_SumXX += sign * time * time;
    }

    void Judge()
    {
        // A slope of 0.0025 per second comes out as 0.5. If the samples share one timestamp, the
        // divisor is 0 and the result isn't finite, which the next line turns into 0.
        double slope = (m_NumValues * m_SumXY - m_SumX * m_SumY) / (m_NumValues * m_SumXX - m_SumX * m_SumX) / SlopeAtMaxTrend;
        ThermalTrend = m_NumValues < 2 || !double.IsFinite(slope) || Math.Abs(slope) < Nothing ? 0 : (float)Math.Clamp(slope, -1, 1);
    }

    /// <summary>
    /// The arrays may keep old numbers, since Push writes a slot before it is read again.
    /// </summary>
    public void Reset() => (m_SumX, m_SumY, m_SumXY, m_SumXX, m_NumValues, m_NextValueIndex, m_OldestValueIndex, ThermalTrend) = (0, 0, 0, 0, 0, 0, 0, 0);
}
