/*
 * Keeps samples in a ring and carries their mean along, so adding and reading take no loop over
 * the window. Once the ring is full, each new sample replaces the oldest. Before the first sample,
 * both value getters hand back the caller's default.
 */
using System;

namespace Kivoro.DynamicPerformance;

static class Constants
{
    public const float MinTemperatureLevel = 0, MaxTemperatureLevel = 1;
    public const int MinCpuPerformanceLevel = 0, MinGpuPerformanceLevel = 0, UnknownPerformanceLevel = -1, DefaultAverageFrameCount = 100;
}

/// <summary>The mean of the last so many numbers.</summary>
public class RunningAverage
{
    readonly float[] m_Values;
    int m_NumValues, m_LastIndex = -1;
    float m_AverageValue;

    public RunningAverage(int sampleWindowSize = Constants.DefaultAverageFrameCount)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(sampleWindowSize, 1);
        m_Values = new float[sampleWindowSize];
    }

    public int GetNumValues() => m_NumValues;
    public int GetSampleWindowSize() => m_Values.Length;
    public float GetAverageOr(float defaultValue) => m_NumValues > 0 ? m_AverageValue : defaultValue;
    public float GetMostRecentValueOr(float defaultValue) => m_NumValues > 0 ? m_Values[m_LastIndex] : defaultValue;

    public void AddValue(float NewValue)
    {
        m_LastIndex = (m_LastIndex + 1) % m_Values.Length;
        // A slot not yet used holds 0, so subtracting it changes nothing while the window fills.
        float old = m_Values[m_LastIndex];
        m_Values[m_LastIndex] = NewValue;
        int count = Math.Min(m_NumValues + 1, m_Values.Length);
        // Mean times count gives back the old sum. With a window of 2 holding 1 and 3, adding 5
        // gives (2 * 2 + 5 - 1) / 2 = 4.
        m_AverageValue = (m_AverageValue * m_NumValues + NewValue - old) / count;
        m_NumValues = count;
    }

    public void Reset()
    {
        // AddValue subtracts what it overwrites, so leftovers here would distort later means.
        Array.Clear(m_Values);
        (m_NumValues, m_LastIndex, m_AverageValue) = (0, -1, 0);
    }
}
