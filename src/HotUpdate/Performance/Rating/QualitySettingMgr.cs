namespace Script.Benchmark;

/// <summary>Sets at the start how the engine draws, by the program's own rating of the device.</summary>
public static class QualitySettingMgr
{
    const string TextureQualityKey = "QualitySettingTextureQuality";

    static readonly (int MakeupScene, int OtherScene)[] makeupResolutions = [(512, 256), (512, 256), (512, 512), (1024, 512)];

    /// <summary>0 to 3, as kept; 1 without a choice.</summary>
    public static int TextureQuality => SharePreference.GetInt(TextureQualityKey, -1) is >= 0 and <= 3 and var kept ? kept : 1;

    /// <summary>Times a room camera's size: who wants more people in the picture stands farther off.</summary>
    public static float ScaleCameraSize => SharePreference.GetFloat("QualitySettingPeopleNumberOneScreen", 1);

    /// <summary>Width of the pictures that makeup is painted into.</summary>
    public static (int MakeupScene, int OtherScene) GetMakeupResolution() => makeupResolutions[TextureQuality];

    public static void Init() => SetRenderEffects(QualitySample.SampleFromDevice());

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
