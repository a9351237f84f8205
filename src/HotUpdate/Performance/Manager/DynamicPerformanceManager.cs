using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance;

/// <summary>
/// Answers tuning values by key, in the column of the present quality level, or of the device's while there is none.
/// Computers have no service that measures heat and load: its part answers as if it were absent.
/// </summary>
public class DynamicPerformanceManager : Behaviour, IDynamicPerformance, IThermalStatus, IPerformanceStatus, IDevicePerformanceControl
{
    [Runtime] readonly Dictionary<string, PerformanceDataBase> _cacheDictionary = [];
    [Runtime] QualityLevel _currentQualityLevel;
    [Runtime] FrameTiming _frameTiming;

    public bool Active => false;
    public IThermalStatus ThermalStatus => this;
    public IPerformanceStatus PerformanceStatus => this;
    public IDevicePerformanceControl DevicePerformanceControl => this;

    public ThermalMetrics ThermalMetrics { get; set; }
    public PerformanceMetrics PerformanceMetrics { get; set; }
    public FrameTiming FrameTiming { get => _frameTiming; set => _frameTiming = value; }

#pragma warning disable CS0067
    public event ThermalEventHandler ThermalEvent;
    public event PerformanceBottleneckChangeHandler PerformanceBottleneckChangeEvent;
    public event PerformanceLevelChangeHandler PerformanceLevelChangeEvent;
    public event PerformanceBoostChangeHandler PerformanceBoostChangeEvent;
#pragma warning restore CS0067

    public PerformanceControlMode PerformanceControlMode => PerformanceControlMode.Automatic;
    public int MaxCpuPerformanceLevel => -1;
    public int MaxGpuPerformanceLevel => -1;
    public int CpuLevel => -1;
    public int GpuLevel => -1;
    public bool CpuPerformanceBoost => false;
    public bool GpuPerformanceBoost => false;

    /// <summary>On mains power.</summary>
    public float BatteryLevel => 1;

    void Update() => _frameTiming.AverageFrameTime = Time.UnscaledDelta;

    /// <summary>The first of equal weight stays.</summary>
    public void PushPerformanceData(PerformanceDataBase dataBase)
    {
        if (!string.IsNullOrEmpty(dataBase?.key) && (!_cacheDictionary.TryGetValue(dataBase.key, out var known) || known.weight < dataBase.weight))
            _cacheDictionary[dataBase.key] = dataBase;
    }

    public IReadOnlyDictionary<string, PerformanceDataBase> GetAllConfig() => _cacheDictionary;

    PerformanceValue Find(string key)
    {
        if (_cacheDictionary.TryGetValue(key, out var data))
            return data switch
            {
                DefaultPerformanceData everywhere => everywhere.value,
                LevelledPerformanceData levelled when _currentQualityLevel == QualityLevel.None || data is DeviceRatingPerformanceData => levelled.Of((int)GetCurrentDeviceLevel()),
                LevelledPerformanceData levelled => levelled.Of((int)_currentQualityLevel),
                _ => default,
            };
        Log.Error("no tuning value has the key " + key);
        return default;
    }

    public object GetValueByKey(string key) => Find(key).CurrentValue;

    public T GetValueByKey<T>(string key, T defaultValue) => Find(key).TryGetValue<T>(out var value) ? value : defaultValue;

    public bool TryGetValueByKey<T>(string key, out T value, T defaultValue = default)
    {
        if (Find(key).TryGetValue(out value))
            return true;
        value = defaultValue;
        return false;
    }

    public DeviceLevel GetCurrentDeviceLevel() => (DeviceLevel)SharePreference.GetInt(DynamicPerformanceConst.KeyPerformanceDeviceLevel);

    public QualityLevel GetCurrentQualityLevel() => _currentQualityLevel;

    public void SetCurrentQualityLevel(QualityLevel qualityLevel) => _currentQualityLevel = qualityLevel;
}

public static class DynamicPerformanceHolder
{
    public static IDynamicPerformance Instance;

    static DynamicPerformanceHolder() => TestReset.Register(static () => Instance = null);
}
