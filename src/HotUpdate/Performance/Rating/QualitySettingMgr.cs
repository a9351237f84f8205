using System;
using System.IO;
using Newtonsoft.Json.Linq;

namespace Script.Benchmark;

public enum CameraScaleType { None, Far, Middle, Near, Decoration }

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
    public bool StaticBatchIsEnable { get; private set; } = true;

    /// <summary>Of pictures in which somebody stands in the real world.</summary>
    public float ARRenderScale { get; private set; } = 0.9f;
    public bool ARFurEnable { get; private set; }
    public System.Collections.Generic.List<App.Data.Models.SceneLodConfig> LodConfigPerScene { get; private set; }

    public static TextureQualityLevel TextureQuality =>
        SharePreference.GetInt(TextureQualityKey, -1) is >= 0 and <= 3 and var kept ? (TextureQualityLevel)kept : TextureQualityLevel.TextureQualityB;

    /// <summary>Times a room camera's size: who wants more people in the picture stands farther off.</summary>
    public static float ScaleCameraSize => SharePreference.GetFloat(PeopleKey, 1);

    /// <summary>All makeup of a face is painted at once.</summary>
    public static bool MakeupBatches => SharePreference.GetInt(MakeupBatchesKey, 1) == 1;

    public static MakeupResolution GetMakeupResolution() => makeupResolutions[(int)TextureQuality];

    /// <summary>Which of a thing's models suits such a device.</summary>
    public static ResourcePool.LodLevel QualityLevelToLodLevel(DeviceLevel level) => level switch
    {
        DeviceLevel.None or DeviceLevel.Medium => ResourcePool.LodLevel.Level3,
        DeviceLevel.Low => ResourcePool.LodLevel.Level5,
        DeviceLevel.High or DeviceLevel.Super => ResourcePool.LodLevel.Level2,
        _ => ResourcePool.LodLevel.Default,
    };

    public ResourcePool.LodLevel GetAssetQualityLevel() => QualityLevelToLodLevel(qualityLevel);

    public string GetAssetQualityLevelStr() => LevelText(qualityLevel);

    public string GetAssetQualityLevelStr_ByHardware() => LevelText(qualityLevel);

    /// <summary>Empty for a rating that doesn't exist.</summary>
    internal static string LevelText(DeviceLevel device) => QualityLevelToLodLevel(device) is not ResourcePool.LodLevel.Default and var level ? level.ToString() : "";

    public static bool GetIsWeakNetwork() => NetworkStatus.IsWeakNetwork;

    /// <summary>Writes down what the phone calls this device.</summary>
    public static void GetDeviceInfoAndTable() => NativeManager.SendNativeService("AppConfig", "getDeviceInfo")?.AddCallback(
        static (JToken answer) => YLog.Notice("device: " + Json.Parse(Json.TextOf(answer))["model"]),
        static error => YLog.Debug("no device: " + error.msg));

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
        ShaderGlobals.SetKeyword(DynamicPerformanceUtility.NormalmapOffKeyword, isLow);
        ShaderGlobals.SetFloat("_QualityLevel_Low", isLow ? 1 : 0);
        ShaderGlobals.SetFloat(DynamicPerformanceUtility.LowQuality, isLow ? 1 : 0);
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
