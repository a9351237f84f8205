/*
 * Decides from average times in a fixed order: the frame rate limit first, then a processor that
 * fills the whole frame, then the shares of the frame.
 */
using static Kivoro.DynamicPerformance.PerformanceBottleneck;

namespace Kivoro.DynamicPerformance;

/// <summary>What keeps the frame rate down. Where it is close the former answer stays.</summary>
public static class BottleneckUtil
{
    /// <param name="targetFrameTime">Seconds; 0 without a target.</param>
    public static PerformanceBottleneck DetermineBottleneck(
        PerformanceBottleneck prevBottleneck, float averageCpuFrameTime, float averageGpuFrametime, float averageOverallFrametime, float targetFrameTime)
    {
        // Picks the easier limit for the answer given last time, so that values near a limit do
        // not make it flip.
        float Unless(PerformanceBottleneck before, float usual, float then) => prevBottleneck == before ? then : usual;
        if (HittingFrameRateLimit(averageOverallFrametime, Unless(TargetFrameRate, .02f, .03f), targetFrameTime))
            return TargetFrameRate;
        if (averageGpuFrametime >= averageOverallFrametime)
            return GPU;
        if (averageCpuFrameTime >= averageOverallFrametime)
            return CPU;
        float cpu = averageCpuFrameTime / averageOverallFrametime, gpu = averageGpuFrametime / averageOverallFrametime;
        // The CPU is asked first: with shares of .95 and .93 the answer is CPU.
        if (cpu > Unless(CPU, .9f, .87f))
            return CPU;
        if (gpu > Unless(GPU, .9f, .87f))
            return GPU;
        if (gpu > cpu)
            return gpu > Unless(GPU, .92f, .9f) && cpu < gpu * Unless(GPU, .9f, .92f) ? GPU : Unknown;
        // With shares of .6 and .5 the GPU is not below .48, so the answer is Unknown; if it was
        // CPU before, the limit is .51 and CPU stays.
        return gpu < cpu && cpu > Unless(CPU, .52f, .5f) && gpu < cpu * Unless(CPU, .8f, .85f) ? CPU : Unknown;
    }

    /// <summary>
    /// For a target of .02 a frame of .0205 is over by .0005: within the .0006 of factor .03, but
    /// not the .0004 of factor .02.
    /// </summary>
    public static bool HittingFrameRateLimit(float actualFrameTime, float thresholdFactor, float targetFrameTime) =>
        targetFrameTime > 0 && (actualFrameTime <= targetFrameTime || actualFrameTime - targetFrameTime < thresholdFactor * targetFrameTime);
}
