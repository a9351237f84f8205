using System;
using System.IO;

namespace Script.Benchmark;

public enum TextureQualityLevel { TextureQualityInvalid = -1, TextureQualityC, TextureQualityB, TextureQualityA, TextureQualityS }

/// <summary>Widths of the pictures that makeup is painted into.</summary>
public readonly record struct MakeupResolution(int MakeupSceneResolution, int OtherSceneResolution);

/// <summary>
/// Sets at the start how the engine draws: as the last run has kept it, before anything is seen, and then by the program's own rating of the device.
/// What the phone hands over for devices of this kind is kept for the next start.
/// </summary>
public partial class QualitySettingMgr : SingletonBehaviour<QualitySettingMgr>
{
    public enum State { NoInit, Initing, Initialed }

    const string Devices = "DevicesQualityData/DevicesReview_Android.json";

    /// <summary>Nobody would see more than the middle tier on a lower screen.</summary>
    const int HighScreen = 2300;

    static readonly MakeupResolution[] makeupResolutions = [new(512, 256), new(512, 256), new(512, 512), new(1024, 512)];

    [Runtime] DeviceLevel qualityLevel = DeviceLevel.High;
    [Runtime] bool initialedByJson, initialedByNet;

    public State SettingState { get; private set; }

    /// <summary>A preset was kept, and holds.</summary>
    public bool Cached { get; private set; }

    public DeviceLevel QualityLevel => qualityLevel;
    public float RenderScale { get; private set; } = 0.9f;

    public static TextureQualityLevel TextureQuality =>
        SharePreference.GetInt(TextureQualityKey, -1) is >= 0 and <= 3 and var kept ? (TextureQualityLevel)kept : TextureQualityLevel.TextureQualityB;

    /// <summary>Times a room camera's size: who wants more people in the picture stands farther off.</summary>
    public static float ScaleCameraSize => SharePreference.GetFloat(PeopleKey, 1);

    public static MakeupResolution GetMakeupResolution() => makeupResolutions[(int)TextureQuality];

    public void Init()
    {
        if (SettingState != State.NoInit)
            return;
        SettingState = State.Initing;
        if (HasCache)
        {
            Cached = true;
            ApplyCachedSettings();
        }
        this.Life.Hear(MsgType.UnityInitDataFinishEvent, NetInitDataFinishCallback);
        Rate();
        initialedByJson = true;
        CheckAndUpdateSettings();
        SetRenderEffects(qualityLevel);
    }

    void Rate()
    {
        try
        {
            qualityLevel = QualitySettingChanger.CalculateQualityLevelAndroid(File.ReadAllText(Path.Combine(Runtime.PackagedFolder, Devices)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Newtonsoft.Json.JsonException)
        {
            qualityLevel = DeviceLevel.High;
            YLog.Error("Load quality setting failed:" + e.Message);
        }
        if (qualityLevel == DeviceLevel.None)
            qualityLevel = Screen.Height > HighScreen ? DeviceLevel.High : DeviceLevel.Medium;
    }

    void NetInitDataFinishCallback()
    {
        if (initialedByNet)
            return;
        initialedByNet = true;
        CheckAndUpdateSettings();
    }

    /// <summary>The first start takes its preset at once. Later ones keep what has come since for the next start, so that nothing changes while somebody looks.</summary>
    void CheckAndUpdateSettings()
    {
        if (!initialedByJson)
            return;
        if (!HasCache)
        {
            UpdateCache();
            ApplyCachedSettings();
        }
        else if (initialedByNet)
        {
            UpdateCache();
            SettingState = State.Initialed;
        }
        else
        {
            return;
        }
        Cached = true;
    }

    /// <summary>Shaders of clocks read the time of day.</summary>
    void Update()
    {
        var now = Time.Local;
        ShaderGlobals.SetVector("_ClockTime", new(now.Hour, now.Minute, now.Second, 0));
    }

    public static void SetRenderEffects(DeviceLevel level)
    {
        bool isLow = level == DeviceLevel.Low, hasEffects = level is DeviceLevel.High or DeviceLevel.Super;
        ShaderGlobals.SetKeyword("_NORMALMAP_OFF", isLow);
        ShaderGlobals.SetFloat("_QualityLevel_Low", isLow ? 1 : 0);
        ShaderGlobals.SetFloat("_QualityLevel_Low_Shadow", isLow ? 1 : 0);
        CameraCustomData.enablePostProcessing = CameraCustomData.enableBloom = CameraCustomData.enableTonemapping = hasEffects;
        QualitySettingChanger.ModifyQualitySettings(level switch
        {
            DeviceLevel.Low => 0,
            DeviceLevel.High => 2,
            DeviceLevel.Super => 3,
            _ => 1,
        });
    }
}

/// <summary>The engine's quality from 0 to 3, by which scenes choose their light.</summary>
public static class QualitySettingChanger
{
    static QualitySettingChanger() => TestReset.Register(static () => CurrentQualityIndex = 2);

    public static int CurrentQualityIndex { get; private set; } = 2;

    public static void ModifyQualitySettings(int level) => CurrentQualityIndex = level;

    /// <summary>The level that a list of models fixes for this device, or else its rating.</summary>
    public static DeviceLevel CalculateQualityLevelAndroid(string json) => Rate(QualitySample.CurrentDeviceInfoAndroidFromConfigTable(json, out _));

    public static DeviceLevel CalculateQualityLevelIos(string json) => Rate(QualitySample.CurrentDeviceInfoIosFromConfigTable(json, out _));

    static DeviceLevel Rate(DeviceInfo known) => known?.ConvertRateNum() is { } level and not DeviceLevel.None ? level : CalculateQualityLevelFromDevice();

    public static DeviceLevel CalculateQualityLevelFromDevice() => QualitySample.SampleFromDevice();
}
