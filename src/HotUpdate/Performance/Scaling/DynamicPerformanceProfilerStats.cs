/*
 * Collects one record per scaler name and hands the collection to the listeners of Flushed. The
 * indexer emits each scaler first and flushes once afterwards, and asks IsWatched to spare itself
 * the work.
 */
using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>How each scaler stands, for whoever watches; without anybody nothing is written down.</summary>
public static class DynamicPerformanceProfilerStats
{
    public readonly record struct ScalerInfo(string scalerName, bool enabled, int overrideLevel, int currentLevel, float scale, bool applied, int maxLevel);

    /// <summary>
    /// Scalers with the same name share an entry; the later one replaces the earlier.
    /// </summary>
    static readonly Dictionary<string, ScalerInfo> scalerInfos = [];

    static DynamicPerformanceProfilerStats() => TestReset.Register(static () =>
    {
        Flushed = null;
        scalerInfos.Clear();
    });

    /// <summary>All that is known, after each round of the indexer.</summary>
    public static event Action<IReadOnlyCollection<ScalerInfo>> Flushed;

    public static bool IsWatched => Flushed != null;

    public static void EmitScalerDataToProfilerStream(string scalerName, bool enabled, int overrideLevel, int currentLevel, float scale, bool applied, int maxLevel)
    {
        if (IsWatched && !string.IsNullOrEmpty(scalerName))
            scalerInfos[scalerName] = new(scalerName, enabled, overrideLevel, currentLevel, scale, applied, maxLevel);
    }

    /// <summary>
    /// Listeners get the live values, which change with later emits; copy them to keep a state.
    /// </summary>
    public static void FlushScalerDataToProfilerStream() => Flushed?.Invoke(scalerInfos.Values);
}
