/*
 * Sets out what features may ask for: tuning values by key, the levels that choose among them, and
 * access to heat, load, processor control and logging through narrower interfaces.
 * DynamicPerformanceManager implements them all in one object, while
 * AutoPerformanceLevelController takes only the three it works with.
 */
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance;

/// <summary>Tuning values, levels, and what is measured of the device.</summary>
public interface IDynamicPerformance
{
    /// <summary>The platform measures heat and load.</summary>
    bool Active { get; }
    IThermalStatus ThermalStatus { get; }
    IPerformanceStatus PerformanceStatus { get; }
    IDevicePerformanceControl DevicePerformanceControl { get; }
    IDevelopmentSettings DevelopmentSettings { get; }
    DynamicPerformanceIndexer Indexer { get; }
    IDynamicPerformanceSettings Settings { get; }

    /// <summary>All of these bits.</summary>
    bool SupportedFeature(int feature);

    /// <summary>
    /// Gives defaultValue without telling; TryGetValueByKey does the same but reports it in its
    /// result.
    /// </summary>
    T GetValueByKey<T>(string key, T defaultValue);
    bool TryGetValueByKey<T>(string key, out T value, T defaultValue = default);
    object GetValueByKey(string key);
    /// <summary>
    /// Has to come before the first lookup of the key; for entries with the same key the weight
    /// decides.
    /// </summary>
    void PushPerformanceData(PerformanceDataBase dataBase);
    IReadOnlyDictionary<string, PerformanceDataBase> GetAllConfig();

    DeviceLevel GetCurrentDeviceLevel();
    QualityLevel GetCurrentQualityLevel();
    void SetCurrentQualityLevel(QualityLevel qualityLevel);
}

public interface IThermalStatus
{
    /// <summary>
    /// A struct, so the getter gives a copy, and a change needs the whole value to be assigned.
    /// </summary>
    ThermalMetrics ThermalMetrics { get; set; }
    event ThermalEventHandler ThermalEvent;
}

public interface IPerformanceStatus
{
    PerformanceMetrics PerformanceMetrics { get; set; }
    FrameTiming FrameTiming { get; set; }
    event PerformanceBottleneckChangeHandler PerformanceBottleneckChangeEvent;
    event PerformanceLevelChangeHandler PerformanceLevelChangeEvent;
    event PerformanceBoostChangeHandler PerformanceBoostChangeEvent;
}

/// <summary>Levels are -1 where nobody sets them.</summary>
public interface IDevicePerformanceControl
{
    bool AutomaticPerformanceControl { get; set; }
    PerformanceControlMode PerformanceControlMode { get; }
    int MaxCpuPerformanceLevel { get; }
    int MaxGpuPerformanceLevel { get; }
    /// <summary>
    /// A wish rather than a reading: the manager hands it to the platform at once,
    /// DevicePerformanceControlImpl holds it until its Update.
    /// </summary>
    int CpuLevel { get; set; }
    int GpuLevel { get; set; }
    bool CpuPerformanceBoost { get; set; }
    bool GpuPerformanceBoost { get; set; }

    /// <summary>0 to 1.</summary>
    float BatteryLevel { get; }
    float Brightness { get; }
}

public interface IDevelopmentSettings
{
    bool Logging { get; set; }
    int LoggingFrequencyInFrames { get; set; }
}
