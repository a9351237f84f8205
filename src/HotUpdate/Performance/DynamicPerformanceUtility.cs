/*
 * One static entrance to the measuring manager and to the user's stored choice. Most calls go on
 * to the DynamicPerformance property, which builds the manager when there is none yet, so callers
 * needn't wait for Init. The choice is kept as JSON text in the host's store and read afresh
 * through ReadChoice; a remembered copy tells whether a new choice changes what is in force. A
 * change of choice or of feature ends in the message Performance_NeedUpdateQuality_Event, on which
 * listeners draw the new state.
 */
using System;
using System.Collections.Generic;
using Kivoro.DynamicPerformance;
using Kivoro.DynamicPerformance.Data;
using Kivoro.DynamicPerformance.Extension;
using Newtonsoft.Json.Linq;

/// <summary>Quality levels, the user's choice and tuning values, for everyone who asks.</summary>
public static partial class DynamicPerformanceUtility
{
    public const string KeyQualitySetting = "key_quality_setting";

    /// <summary>What shaders read of the quality.</summary>
    public const string LODBias = "_LODBias", LowQuality = "_QualityLevel_Low_Shadow", NormalmapOffKeyword = "_NORMALMAP_OFF", FloatingWaterMedium = "_MEDIUM", FloatingWaterVeryLow = "_VERYLOW";

    /// <summary>The choice that is in force; the stored one may be newer.</summary>
    static UserSettingQualityLevel _currentUserSettingQualityLevel;

    /// <summary>
    /// Puts the static state back between tests, including the warning level that the steps keep.
    /// Handlers already added to events or messages aren't removed by it.
    /// </summary>
    static DynamicPerformanceUtility() => TestReset.Register(static () =>
    {
        _currentUserSettingQualityLevel = UserSettingQualityLevel.None;
        logicMoudleType = LogicMoudleType.none;
        _curWarningLevel = WarningLevel.None;
    });

    /// <summary>The feature on screen.</summary>
    public static LogicMoudleType logicMoudleType { get; set; }

    public static IDynamicPerformance DynamicPerformance
    {
        get
        {
            // Builds the manager on first use, with the platform's measurements one frame later.
            // The name needs global:: because inside this class DynamicPerformance means the
            // property, not the namespace.
            if (DynamicPerformanceHolder.Instance == null)
                global::DynamicPerformance.DynamicPerformanceManager.Prepare(1);
            return DynamicPerformanceHolder.Instance;
        }
    }

    public static object GetValueByKey(string key) => DynamicPerformance.GetValueByKey(key);
    public static T GetValueByKey<T>(string key, T defaultValue) => DynamicPerformance.GetValueByKey(key, defaultValue);
    public static bool TryGetValueByKey<T>(string key, out T value) => DynamicPerformance.TryGetValueByKey(key, out value);

    public static IReadOnlyDictionary<string, PerformanceDataBase> GetAllConfig() => DynamicPerformance.GetAllConfig();

    public static void SetIsAutomaticPerformanceMode(bool isOn)
    {
        // Passes the mode on only when it differs from the present one, so repeated calls don't
        // reach the manager's setter.
        if (isOn != GetIsAutomaticPerformanceMode())
            DynamicPerformance.SetIsAutomaticPerformanceMode(isOn);
    }

    public static bool GetIsAutomaticPerformanceMode() => DynamicPerformance.GetIsAutomaticPerformanceMode();
    public static void SetScalerIsEnable(bool isEnable, string scalerName) => DynamicPerformance.SetScalerIsEnable(isEnable, scalerName);
    public static List<string> GetAllRegisteredScalers() => DynamicPerformance.GetAllRegisteredScalers();
    public static void SetFrequencyOfDataAcquisition(uint n) => DynamicPerformance.SetFrequencyOfDataAcquisition(n);
    public static uint GetFrequencyOfDataAcquisition() => DynamicPerformance.GetFrequencyOfDataAcquisition();

    public static DeviceLevel GetCurrentDeviceLevel() => DynamicPerformance.GetCurrentDeviceLevel();
    public static QualityLevel GetCurrentQualityLevel() => DynamicPerformance.GetCurrentQualityLevel();
    public static void SetCurrentQualityLevel(QualityLevel level) => DynamicPerformance.SetCurrentQualityLevel(level);

    /// <summary>Heat and load are measured here.</summary>
    public static bool GetIsSupport() => DynamicPerformance.Active;

    public static ThermalMetrics GetCurrentThermalStatus() => DynamicPerformance.ThermalStatus.ThermalMetrics;
    public static PerformanceMetrics GetCurrentPerformanceMetrics() => DynamicPerformance.PerformanceStatus.PerformanceMetrics;
    public static FrameTiming GetCurrentFrameTimingStatus() => DynamicPerformance.PerformanceStatus.FrameTiming;
    public static IDevicePerformanceControl GetCurrentIDevicePerformanceControl() => DynamicPerformance.DevicePerformanceControl;
    public static bool GetIsLowPowerModeEnabled() => DynamicPerformanceService.Instance.GetLowPowerModeEnabled();

    /// <summary>
    /// Gives a fresh object that the caller may change, and not null: without a store, or with text
    /// that isn't a JSON object, it is empty and reads as no choice.
    /// </summary>
    static JObject ReadChoice()
    {
        if (HostEndpoint.Store == null)
            return [];
        try
        {
            return JObject.Parse(SharePreferenceBridge.GetString(KeyQualitySetting, "{}"));
        }
        catch (Newtonsoft.Json.JsonException)
        {
            return [];
        }
    }

    public static (bool Auto, QualityLevel Level) GetCurrentUserSettingQualityConfig()
    {
        var choice = ReadChoice();
        // {"auto_quality":true,"quality_level":3} gives (true, High), and {} gives (false, None).
        // The level is filled in even under Auto, where it is the last fixed one.
        return ((bool?)choice["auto_quality"] ?? false, (QualityLevel)((byte?)choice["quality_level"] ?? 0));
    }

    public static UserSettingQualityLevel GetCurrentUserSettingQualityLevel()
    {
        var (auto, level) = GetCurrentUserSettingQualityConfig();
        // Auto hides the stored level, so (true, High) becomes Auto and (false, High) becomes
        // High. The cast relies on both enums numbering None to Super alike.
        return auto ? UserSettingQualityLevel.Auto : (UserSettingQualityLevel)level;
    }

    /// <summary>Keeps the user's choice where the host's settings page finds it.</summary>
    public static void SetUserSettingQualityType(UserSettingQualityLevel level)
    {
        // Starts from the stored object, so other keys in it survive. Choosing Auto leaves
        // quality_level as it was: after High, the text holds auto_quality true and quality_level
        // 3, and the next start begins at High.
        var choice = ReadChoice();
        choice["auto_quality"] = level == UserSettingQualityLevel.Auto;
        if (level != UserSettingQualityLevel.Auto)
            choice["quality_level"] = (int)level;
        // Saved before the comparison, because the stored choice may differ even when the one in
        // force is the same.
        SharePreferenceBridge.SaveString(KeyQualitySetting, choice.ToString());
        if (level == _currentUserSettingQualityLevel)
            return;
        _currentUserSettingQualityLevel = level;
        // Auto keeps the present quality until a step changes it. A fixed level is set before the
        // message goes out, so listeners read the new one.
        if (level != UserSettingQualityLevel.Auto)
            SetCurrentQualityLevel((QualityLevel)level);
        Messenger.Broadcast(MsgType.Performance_NeedUpdateQuality_Event);
    }

    public static void SetNeedUpdatePerformanceState(LogicMoudleType module)
    {
        // Entering the feature that is already on screen sends no message. Setting the property
        // directly, as the log-out handler does, sends none either.
        if (module == logicMoudleType)
            return;
        logicMoudleType = module;
        Messenger.Broadcast(MsgType.Performance_NeedUpdateQuality_Event);
    }

    /// <summary>For the next start.</summary>
    public static void SetCloudJsonData(string json) => SharePreference.SaveString(DynamicPerformanceConst.PerformanceConfigKeys, json);

    /// <summary>A list of device models whose levels are fixed; one that names this device replaces its rating.</summary>
    public static void SetDefaultDeviceLevelJson(string json)
    {
        // Leaves everything as it is when the list is empty or unreadable, gives this device no
        // level, or gives the one it already has. Read turns unreadable JSON into null, which ends
        // here too.
        if (string.IsNullOrEmpty(json) || Read(() => QualitySample.CurrentDeviceInfoAndroidFromConfigTable(json, out _))?.ConvertRateNum() is not { } level || level == GetCurrentDeviceLevel())
            return;
        // A stored choice is left alone, even when the rating changes. Without one the listed
        // level becomes the choice, and as the manager's Start then finds a choice, no trial
        // begins.
        if (SharePreferenceBridge.GetString(KeyQualitySetting) == "")
            SetUserSettingQualityType((UserSettingQualityLevel)level);
        // Kept under the device level's key, apart from the user's choice, so the rating lasts
        // beyond this run.
        SharePreference.SaveInt(DynamicPerformanceConst.KeyPerformanceDeviceLevel, (int)level);
    }
}
