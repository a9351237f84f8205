/*
 * Adds up how many seconds the work of each type took, by the unscaled clock. BeginSampler stores
 * a sample and returns its id, which EndSampler needs together with the same type to close it.
 * GetPerformanceData merges the closed samples of a type, and open ones don't count.
 */
using System;
using System.Collections.Generic;
using System.Linq;

public enum PerformanceType { POIScene, POINET, POIASSET, POIAVATARNET }

public struct PerformanceData
{
    public int pId;
    public float deltaTime;
    public bool isEnd;
    public float beginTime, endTime;
}

/// <summary>How long things of one kind took altogether.</summary>
public class PerformanceProfile : SingletonBehaviour<PerformanceProfile>
{
    /// <summary>
    /// One counter serves all types, so an id is not repeated between them.
    /// </summary>
    static int genID = 10000;

    static PerformanceProfile() => TestReset.Register(static () => genID = 10000);

    readonly Dictionary<PerformanceType, Dictionary<int, PerformanceData>> performanceDataMap = [];

    static float Now => (float)Time.UnscaledNow;

    public int BeginSampler(PerformanceType type)
    {
        int id = genID++;
        if (!performanceDataMap.TryGetValue(type, out var samples))
            performanceDataMap.Add(type, samples = []);
        samples.Add(id, new() { pId = id, beginTime = Now });
        return id;
    }

    public void EndSampler(PerformanceType type, int pId)
    {
        // The type must have been begun and not cleared since, or this lookup throws; only an
        // unknown id is logged.
        var samples = performanceDataMap[type];
        if (!samples.TryGetValue(pId, out var sample))
        {
            YLog.Error($"can not find pid:{pId}");
            return;
        }
        // The sample is a struct, so the changed copy has to be written back.
        samples[pId] = sample with { isEnd = true, endTime = Now };
    }

    public void ClearSampler(PerformanceType type) => performanceDataMap.Remove(type);

    public void ClearAllSampler() => performanceDataMap.Clear();

    /// <summary>Seconds that its samples cover; what overlaps counts once.</summary>
    public float GetPerformanceData(PerformanceType type)
    {
        if (!performanceDataMap.TryGetValue(type, out var samples))
            return 0;
        float total = 0, covered = float.NegativeInfinity;
        foreach (var sample in samples.Values.Where(s => s.isEnd).OrderBy(s => s.beginTime))
        {
            // Samples 0-4, 2-5 and 7-8 add 4, 1 and 1, which makes 6. One that lies within an
            // earlier one adds 0. This works only in order of beginning.
            total += MathF.Max(sample.endTime - MathF.Max(sample.beginTime, covered), 0);
            covered = MathF.Max(covered, sample.endTime);
        }
        return total;
    }
}
