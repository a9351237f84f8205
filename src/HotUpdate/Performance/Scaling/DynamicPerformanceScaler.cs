using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>Something that can be drawn or worked out less well, in steps.</summary>
public abstract class DynamicPerformanceScaler : EngineObject
{
    /// <summary>Types of scalers, as they registered themselves.</summary>
    public static List<Type> Scalers { get; } = [];

    static DynamicPerformanceScaler() => TestReset.Register(Scalers.Clear);

    public DynamicPerformanceScalerSettingsBase m_defaultSetting = new();

    protected DynamicPerformanceScaler() => DynamicPerformanceHolder.Instance?.Indexer?.AddScaler(this);

    public override string Name { get => m_defaultSetting.name; set => m_defaultSetting.name = value; }

    public static void RegisterLoader<T>() where T : DynamicPerformanceScaler
    {
        if (!Scalers.Contains(typeof(T)))
            Scalers.Add(typeof(T));
    }

    public static void UnRegisterLoader<T>() where T : DynamicPerformanceScaler => Scalers.Remove(typeof(T));
}

/// <summary>Knows the scalers. Nothing steers them here: the manager has no indexer.</summary>
public class DynamicPerformanceIndexer
{
    internal List<DynamicPerformanceScaler> All { get; } = [];

    public void AddScaler(DynamicPerformanceScaler scaler)
    {
        if (!All.Contains(scaler))
            All.Add(scaler);
    }
}
