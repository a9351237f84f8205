using System.Collections.Generic;
using App.Data.Models;

namespace Script.Benchmark;

/// <summary>The engine's quality from 0 to 3, by which scenes choose their light.</summary>
public static class QualitySettingChanger
{
    static QualitySettingChanger() => TestReset.Register(static () => CurrentQualityIndex = 2);

    public static int CurrentQualityIndex { get; private set; } = 2;

    /// <returns>Its name.</returns>
    public static string ModifyQualitySettings(int level)
    {
        CurrentQualityIndex = level;
        return GetCurrentQualityName();
    }

    public static string GetCurrentQualityName() => ((DeviceLevel)(CurrentQualityIndex + 1)).ToString();

    /// <summary>Draws as one of several presets says; ratings beyond the last begin with the first again.</summary>
    public static void ModifyRenderPipelineLevel(int rating, IReadOnlyList<DynamicQualitySettings> presets)
    {
        if (presets.Count > 0)
            QualitySettingMgr.Apply(presets[rating % presets.Count]);
    }

    /// <summary>The level that a list of models fixes for this device, or else its rating.</summary>
    public static DeviceLevel CalculateQualityLevelAndroid(string json) => Rate(QualitySample.CurrentDeviceInfoAndroidFromConfigTable(json, out _));

    public static DeviceLevel CalculateQualityLevelIos(string json) => Rate(QualitySample.CurrentDeviceInfoIosFromConfigTable(json, out _));

    static DeviceLevel Rate(DeviceInfo known) => known?.ConvertRateNum() is { } level and not DeviceLevel.None ? level : CalculateQualityLevelFromDevice();

    public static DeviceLevel CalculateQualityLevelFromDevice() => QualitySample.SampleFromDevice();
}
