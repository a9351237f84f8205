/*
 * Holds the samples of one performance track and works out minimum, average and maximum on demand.
 * Being a Collection, it is filled with plain Add, and each getter walks the samples present at
 * that moment, as no result is cached. The frame rate also has a mode, taken over rounded values:
 * 59.6, 60.2 and 30 become 60, 60 and 30, which gives 60.
 */
using System;
using System.Collections.ObjectModel;
using System.Linq;

/// <summary>What was measured of the device, and statistics over it; zero without any.</summary>
public class ListPerformanceData : Collection<ListPerformanceData.Sample>
{
    /// <summary>
    /// One measurement. MemoryPressure and LowMemory are only carried along; no statistic here
    /// reads them.
    /// </summary>
    public class Sample
    {
        public float Temperature, FrameRate;
        public int QualityLevel;
        public float CPUAppUsed, CPUUsed, MemoryPressure;
        public bool LowMemory;
        public float RamAppUsed, RamAvailable;
    }

    public float GetMinTemperature() => Min(s => s.Temperature);
    public float GetAverageTemperature() => Average(s => s.Temperature);
    public float GetMaxTemperature() => Max(s => s.Temperature);

    public float GetMinFrameRate() => Min(s => s.FrameRate);
    public float GetAverageFrameRate() => Average(s => s.FrameRate);
    public float GetMaxFrameRate() => Max(s => s.FrameRate);

    /// <summary>The most frequent whole number; the larger of two alike.</summary>
    public float GetModeFrameRate() => Count == 0
        ? 0
        : this.GroupBy(s => MathF.Round(s.FrameRate)).OrderByDescending(g => g.Count()).ThenByDescending(g => g.Key).First().Key;

    /// <summary>
    /// Goes through the float helper and back, which loses nothing for small whole numbers such as
    /// levels.
    /// </summary>
    public int GetMinQualityLevel() => (int)Min(s => s.QualityLevel);
    public int GetMaxQualityLevel() => (int)Max(s => s.QualityLevel);

    public float GetMinCPUAppUsed() => Min(s => s.CPUAppUsed);
    public float GetAvgCPUAppUsed() => Average(s => s.CPUAppUsed);
    public float GetMaxCPUAppUsed() => Max(s => s.CPUAppUsed);

    public float GetMinCpuUsed() => Min(s => s.CPUUsed);
    public float GetAvgCpuUsed() => Average(s => s.CPUUsed);
    public float GetMaxCpuUsed() => Max(s => s.CPUUsed);

    public float GetMinRamAppUsed() => Min(s => s.RamAppUsed);
    public float GetAvgRamAppUsed() => Average(s => s.RamAppUsed);
    public float GetMaxRamAppUsed() => Max(s => s.RamAppUsed);

    public float GetMinRamAvailable() => Min(s => s.RamAvailable);
    public float GetAvgRamAvailable() => Average(s => s.RamAvailable);
    public float GetMaxRamAvailable() => Max(s => s.RamAvailable);

    /// <summary>
    /// The explicit &lt;Sample&gt; matters: without it the call would bind to this very method and
    /// recurse without end, instead of reaching LINQ. The check for Count is needed because LINQ
    /// throws on an empty sequence of floats.
    /// </summary>
    float Min(Func<Sample, float> of) => Count == 0 ? 0 : this.Min<Sample>(of);
    float Average(Func<Sample, float> of) => Count == 0 ? 0 : this.Average<Sample>(of);
    float Max(Func<Sample, float> of) => Count == 0 ? 0 : this.Max<Sample>(of);
}
