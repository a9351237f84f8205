/*
 * Keeps tuning values by key and answers each lookup from one column of the entry: that of the
 * quality level once one is set, else that of the device level kept in the preferences. Entries
 * come in through PushPerformanceData, and all lookups run through Find. Awake ties the platform's
 * events to the manager's own, and Update then copies the platform's readings into the manager
 * once a frame and announces changes of heat. Levels, boosts and collection frequency are not kept
 * by the manager but read from and written to the platform directly. Without a platform the
 * lookups work as before, while measured values fall back to fixed answers.
 */
using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance.Data;
using Kivoro.DynamicPerformance.Provider;

namespace Kivoro.DynamicPerformance;

/// <summary>
/// Answers tuning values by key, in the column of the present quality level, or of the device's while there is none,
/// and passes on what the platform measures, if it does.
/// </summary>
public class DynamicPerformanceManager : Behaviour, IDynamicPerformance, IThermalStatus, IPerformanceStatus, IDevicePerformanceControl, IDevelopmentSettings
{
    /// <summary>
    /// Filled by PushPerformanceData alone, under the key that the entry itself carries.
    /// </summary>
    [Runtime] readonly Dictionary<string, PerformanceDataBase> _cacheDictionary = [];
    [Runtime] readonly Dictionary<DynamicPerformanceGroup, ISubsystem> _dictionary = [];
    [Runtime] QualityLevel _currentQualityLevel;
    /// <summary>
    /// A field and not an auto-property, because Update sets a single member of the struct in
    /// place; a property would hand out a copy.
    /// </summary>
    [Runtime] FrameTiming _frameTiming;
    [Runtime] bool _automaticPerformanceControl, _automaticPerformanceControlChanged;

    /// <summary>The platform as it was when this woke; only its events and abilities count.</summary>
    [Runtime] IPlatformPerformance subsystem;

    public DynamicPerformanceManager() { }

    /// <summary>Everything is unknown at first.</summary>
    public DynamicPerformanceManager(IDynamicPerformanceSettings settings, bool automaticPerformanceControlChanged)
    {
        Settings = settings;
        _automaticPerformanceControlChanged = automaticPerformanceControlChanged;
        // The bottleneck needs no value, since the enum's zero is already Unknown.
        PerformanceMetrics = new() { CurrentCpuLevel = -1, CurrentGpuLevel = -1 };
        _frameTiming = new()
        {
            CurrentFrameTime = -1, AverageFrameTime = -1, CurrentGpuFrameTime = -1, AverageGpuFrameTime = -1, CurrentCpuFrameTime = -1, AverageCpuFrameTime = -1,
        };
    }

    /// <summary>
    /// Looked up at each use, so a platform that comes or goes after Awake is noticed here, unlike
    /// the one held in subsystem.
    /// </summary>
    static IPlatformPerformance Platform => PlatformPerformance.Instance;

    public IPlatformPerformance AdaptivePerformanceInstance => Platform;
    public bool Active => Platform?.Active == true;
    /// <summary>
    /// The manager implements the narrower interfaces itself, so this and the three properties
    /// below return one object with one state.
    /// </summary>
    public IThermalStatus ThermalStatus => this;
    public IPerformanceStatus PerformanceStatus => this;
    public IDevicePerformanceControl DevicePerformanceControl => this;
    public IDevelopmentSettings DevelopmentSettings => this;
    public DynamicPerformanceIndexer Indexer { get; set; }
    public IDynamicPerformanceSettings Settings { get; set; }
    /// <summary>
    /// With Capabilities 6, feature 2 gives 2 and is supported, while feature 3 also gives 2 and is
    /// not. The answer is false until Awake has found a platform.
    /// </summary>
    public bool SupportedFeature(int feature) => subsystem != null && ((int)subsystem.Capabilities & feature) == feature;

    public ThermalMetrics ThermalMetrics { get; set; }
    public PerformanceMetrics PerformanceMetrics { get; set; }
    public FrameTiming FrameTiming { get => _frameTiming; set => _frameTiming = value; }

    /// <summary>
    /// Raised by MirrorHeat from polled values; the three events below are passed on from the
    /// platform as they happen.
    /// </summary>
    public event ThermalEventHandler ThermalEvent;
    public event PerformanceBottleneckChangeHandler PerformanceBottleneckChangeEvent;
    public event PerformanceLevelChangeHandler PerformanceLevelChangeEvent;
    public event PerformanceBoostChangeHandler PerformanceBoostChangeEvent;

    public bool AutomaticPerformanceControl
    {
        get => _automaticPerformanceControl;
        set => (_automaticPerformanceControl, _automaticPerformanceControlChanged) = (value, true);
    }

    public PerformanceControlMode PerformanceControlMode => Platform?.PerformanceControlMode ?? PerformanceControlMode.Automatic;
    /// <summary>
    /// Without a platform level and maximum are both -1, and as -1 is not below -1,
    /// AutoPerformanceLevelController raises nothing.
    /// </summary>
    public int MaxCpuPerformanceLevel => Platform?.MaxCpuPerformanceLevel ?? -1;
    public int MaxGpuPerformanceLevel => Platform?.MaxGpuPerformanceLevel ?? -1;

    public int CpuLevel
    {
        get => Platform?.CpuLevel ?? -1;
        // Without a platform the value is dropped, and the getter goes on answering -1.
        set => Tell(p => p.CpuLevel = value);
    }

    public int GpuLevel
    {
        get => Platform?.GpuLevel ?? -1;
        set => Tell(p => p.GpuLevel = value);
    }

    public bool CpuPerformanceBoost
    {
        get => Platform?.CpuPerformanceBoost ?? false;
        set => Tell(p => p.CpuPerformanceBoost = value);
    }

    public bool GpuPerformanceBoost
    {
        get => Platform?.GpuPerformanceBoost ?? false;
        set => Tell(p => p.GpuPerformanceBoost = value);
    }

    public float DataCollectionFrequency
    {
        get => Platform?.DataCollectionFrequency ?? 0;
        set => Tell(p => p.DataCollectionFrequency = value);
    }

    /// <summary>
    /// Reads the platform once, so that the object tested is also the one written to.
    /// </summary>
    static void Tell(Action<IPlatformPerformance> what)
    {
        if (Platform is { } platform)
            what(platform);
    }

    public float BatteryLevel => Power.Battery;
    public float Brightness => 1;

    /// <summary>
    /// Kept in DPLog's static state and thus shared, unlike the frequency below, which belongs to
    /// this instance.
    /// </summary>
    public bool Logging { get => DPLog.Enabled; set => DPLog.Enabled = value; }
    public int LoggingFrequencyInFrames { get; set; }

    public static bool WillCurrentFrameRender => Drawing.ShowsScreen;
    public static float EffectiveTargetFrameRate => Runtime.TargetFrameRate;

    void Awake()
    {
        // Without a platform at this moment no event is passed on and SupportedFeature stays
        // false; Update looks for the platform by itself.
        if ((subsystem = Platform) == null)
            return;
        // The lambda reads the event when it is called, so listeners added after Awake are reached
        // too.
        subsystem.BoostChanged += change => PerformanceBoostChangeEvent?.Invoke(change);
        subsystem.BottleneckChanged += change => PerformanceBottleneckChangeEvent?.Invoke(change);
        subsystem.LevelChanged += change => PerformanceLevelChangeEvent?.Invoke(change);
    }

    void Update()
    {
        // Set before the platform is looked for, so that there is an average frame time even
        // without one.
        _frameTiming.AverageFrameTime = Time.UnscaledDelta;
        if (Platform is not { } platform)
            return;
        // Heat goes first, so a listener of ThermalEvent still sees the PerformanceMetrics of the
        // update before.
        MirrorHeat(platform);
        _frameTiming = platform.FrameTiming;
        // The line above replaced the whole struct. An average of 0 or -1 counts as not measured,
        // and the engine's own frame time takes its place.
        if (_frameTiming.AverageFrameTime <= 0)
            _frameTiming.AverageFrameTime = Time.UnscaledDelta;
        PerformanceMetrics = platform.Metrics;
        // The platform's value wins: one set on this property from elsewhere lasts until the next
        // Update that finds a platform.
        AutomaticPerformanceControl = platform.AutomaticPerformanceControl;
        (CpuLevel, GpuLevel) = (platform.CpuLevel, platform.GpuLevel);
        (CpuPerformanceBoost, GpuPerformanceBoost) = (platform.CpuPerformanceBoost, platform.GpuPerformanceBoost);
        (Logging, LoggingFrequencyInFrames) = (platform.Logging, platform.LoggingFrequencyInFrames);
    }

    void MirrorHeat(IPlatformPerformance platform)
    {
        var now = new ThermalMetrics
        {
            WarningLevel = GetThermalWarning(platform.ThermalWarning, platform.TemperatureLevel),
            TemperatureLevel = platform.TemperatureLevel,
            TemperatureTrend = platform.TemperatureTrend,
        };
        var before = ThermalMetrics;
        // Compared with the values announced last, not with those of the last frame, so a slow
        // drift adds up until it counts as a change.
        if (now.WarningLevel == before.WarningLevel && IsSame(now.TemperatureLevel, before.TemperatureLevel) && IsSame(now.TemperatureTrend, before.TemperatureTrend))
            return;
        // Stored before the event, so that a listener reading the property finds what it was
        // handed.
        ThermalMetrics = now;
        ThermalEvent?.Invoke(now);
    }

    /// <summary>
    /// The tolerance grows with the numbers: around .5 it is 5e-7. The tiny floor is for two zeros,
    /// whose difference of 0 would not be below a tolerance of 0.
    /// </summary>
    static bool IsSame(float a, float b) => MathF.Abs(a - b) < Math.Max(1e-6f * Math.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>The platform's warning (0 to 2), or the temperature where that says more.</summary>
    public static WarningLevel GetThermalWarning(int warning, float temperature)
    {
        // The worst case is tested first, and either source is enough: warning 0 at .95 is
        // Throttling, warning 0 at .85 is ThrottlingImminent. The limits themselves do not count,
        // so .9 is still imminent.
        if (warning == 2 || temperature > .9f)
            return WarningLevel.Throttling;
        if (warning == 1 || temperature > .8f)
            return WarningLevel.ThrottlingImminent;
        // None needs both to be missing: warning -1 at -1 gives None, warning 0 at -1 gives
        // NoWarning.
        return warning == 0 || temperature >= 0 ? WarningLevel.NoWarning : WarningLevel.None;
    }

    /// <summary>
    /// A second subsystem for the same group replaces the first.
    /// </summary>
    public void AddDynamicPerformanceSystem(DynamicPerformanceGroup performanceGroup, ISubsystem defaultSubsystem) => _dictionary[performanceGroup] = defaultSubsystem;

    /// <summary>
    /// Null for an unknown group, and also where the subsystem stored is of another type.
    /// </summary>
    public DynamicPerformanceSubsystem GetDynamicPerformanceSystem(DynamicPerformanceGroup performanceGroup) =>
        _dictionary.GetValueOrDefault(performanceGroup) as DynamicPerformanceSubsystem;

    /// <summary>The first of equal weight stays.</summary>
    public void PushPerformanceData(PerformanceDataBase dataBase)
    {
        // Null and entries without a key are passed over. After weight 3 a weight of 5 replaces
        // the entry, and a second 5 does not.
        if (!string.IsNullOrEmpty(dataBase?.key) && (!_cacheDictionary.TryGetValue(dataBase.key, out var known) || known.weight < dataBase.weight))
            _cacheDictionary[dataBase.key] = dataBase;
    }

    /// <summary>
    /// The live dictionary and not a copy, so later pushes show in it.
    /// </summary>
    public IReadOnlyDictionary<string, PerformanceDataBase> GetAllConfig() => _cacheDictionary;

    public PerformanceValue GetPerformanceValueByDeviceLevel(PerformanceDataBase data) => data switch
    {
        DefaultPerformanceData everywhere => everywhere.value,
        LevelledPerformanceData levelled => levelled.Of((int)GetCurrentDeviceLevel()),
        _ => default,
    };

    /// <summary>
    /// Only levelled entries have a column to choose; others give the default, which is why Find
    /// sends DefaultPerformanceData the other way.
    /// </summary>
    public PerformanceValue GetPerformanceValueByCurrentQualityLevel(PerformanceDataBase data) =>
        data is LevelledPerformanceData levelled ? levelled.Of((int)_currentQualityLevel) : default;

    PerformanceValue Find(string key)
    {
        if (!_cacheDictionary.TryGetValue(key, out var data) || data is not (DefaultPerformanceData or LevelledPerformanceData))
        {
            // Logged at each lookup that fails, those of TryGetValueByKey included.
            Log.Error("no tuning value has the key " + key);
            return default;
        }
        // DeviceRatingPerformanceData follows the device even when a quality level is set; other
        // levelled entries do so only while it is None.
        return _currentQualityLevel == QualityLevel.None || data is DefaultPerformanceData or DeviceRatingPerformanceData
            ? GetPerformanceValueByDeviceLevel(data)
            : GetPerformanceValueByCurrentQualityLevel(data);
    }

    public object GetValueByKey(string key) => Find(key).CurrentValue;

    public T GetValueByKey<T>(string key, T defaultValue) => Find(key).TryGetValue<T>(out var value) ? value : defaultValue;

    public bool TryGetValueByKey<T>(string key, out T value, T defaultValue = default)
    {
        if (Find(key).TryGetValue(out value))
            return true;
        // TryGetValue has already written to value, so the caller's default has to be put in after
        // it.
        value = defaultValue;
        return false;
    }

    /// <summary>As it was last asked for.</summary>
    public DeviceLevel? CurrentDeviceLevel { get; private set; }

    /// <summary>
    /// Reads the preference anew each time, so a changed device level counts from the next lookup
    /// on.
    /// </summary>
    public DeviceLevel GetCurrentDeviceLevel()
    {
        CurrentDeviceLevel = (DeviceLevel)SharePreference.GetInt(DynamicPerformanceConst.KeyPerformanceDeviceLevel);
        return CurrentDeviceLevel.Value;
    }

    public QualityLevel GetCurrentQualityLevel() => _currentQualityLevel;

    public void SetCurrentQualityLevel(QualityLevel qualityLevel) => _currentQualityLevel = qualityLevel;
}

public static class DynamicPerformanceHolder
{
    public static IDynamicPerformance Instance;

    /// <summary>
    /// Runs once, before the first use of Instance, so that a manager from one test is not left to
    /// the next.
    /// </summary>
    static DynamicPerformanceHolder() => TestReset.Register(static () => Instance = null);
}
