/*
 * Keeps the host's configuration and settles the drawing quality for this device. The constructor
 * builds the presets and a default in code, so there are settings to read before the host has sent
 * any. UpdateQualityData stores the records and starts UpdateQualitySettings, where an entry with
 * a preset's name replaces that preset and the first one for the device becomes
 * specialQualitySettings. Readers can watch initFinish, which turns true once such a walk has run.
 */
namespace App.Data.Models;

/// <summary>The app-wide configuration that the host hands over, and the quality that it asks for.</summary>
public class GlobalModel
{
    public const string Low_QualityKey = "low", Medium_QualityKey = "medium", High_QualityKey = "high", Super_QualityKey = "super", Platform_IOSKey = "IOS_";

    DynamicQualitySettings defaultQualitySettings;

    public GlobalModel()
    {
        Low_QualitySettings = Preset(Low_QualityKey, 1);
        Low_QualitySettings.skinWeights = 1;
        Low_QualitySettings.textureQuality = 0;
        Low_QualitySettings.shadowResolution = 512;
        Low_QualitySettings.additionalLights = 1;
        Low_QualitySettings.makeupBatches = false;
        Low_QualitySettings.HDR = false;
        Low_QualitySettings.furMaxOverdraw = 3.5f;

        // What isn't set here keeps the initialiser of DynamicQualitySettings: skinWeights stays 2
        // and shadowResolution 1024.
        Medium_QualitySettings = Preset(Medium_QualityKey, 2);
        Medium_QualitySettings.textureQuality = 2;
        Medium_QualitySettings.additionalLights = 1;
        Medium_QualitySettings.furMaxOverdraw = 4.5f;

        High_QualitySettings = Best(High_QualityKey, 3, 6);
        Super_QualitySettings = Best(Super_QualityKey, 4, 6.5f);
        // Starts as the default, so it isn't null while specialModel is false.
        specialQualitySettings = GetDefaultQualitySettings();
    }

    /// <summary>
    /// Sets renderScale to 1, where a plain new object has 0.9.
    /// </summary>
    static DynamicQualitySettings Preset(string name, short level) =>
        new() { deviceModel = name, deviceModelAlias = name, pipelineAssetLevel = level, renderScale = 1 };

    static DynamicQualitySettings Best(string name, short level, float fur)
    {
        var settings = Preset(name, level);
        // The chain gives 4 to all three fields.
        settings.skinWeights = settings.textureQuality = settings.additionalLights = 4;
        settings.shadowResolution = 2048;
        settings.furMaxOverdraw = fur;
        return settings;
    }

    public DynamicQualitySettings Low_QualitySettings { get; private set; }
    public DynamicQualitySettings Medium_QualitySettings { get; private set; }
    public DynamicQualitySettings High_QualitySettings { get; private set; }
    public DynamicQualitySettings Super_QualitySettings { get; private set; }

    /// <summary>For this very device, when <see cref="specialModel"/>.</summary>
    public DynamicQualitySettings specialQualitySettings { get; private set; }
    public bool specialModel { get; private set; }
    public bool initFinish { get; private set; }

    public GlobalAllData allData { get; private set; }
    public DeviceData deviceData { get; private set; }
    public EnvData envData { get; private set; }

    public DynamicQualitySettings GetDefaultQualitySettings()
    {
        // Built once and then shared: specialQualitySettings holds the same object until a device
        // entry replaces it, so a change made through one shows in the other.
        if (defaultQualitySettings == null)
        {
            defaultQualitySettings = Preset("defaultDeviceModel", 3);
            defaultQualitySettings.deviceModelAlias = "defaultDeviceModelAlias";
        }
        return defaultQualitySettings;
    }

    public void UpdateQualityData(GlobalAllData all, DeviceData device, EnvData env)
    {
        allData = all;
        deviceData = device;
        envData = env;
        UpdateQualitySettings();
    }

    /// <summary>Presets go by their names; the first entry for this device ends the list.</summary>
    public void UpdateQualitySettings()
    {
        // Without a device or a list nothing changes, and initFinish keeps its value.
        if (deviceData == null || allData?.global?.quality_settings is not { } list)
            return;
        foreach (var entry in list)
        {
            // SetBasicQualitySetting changes a preset as it answers, so it stands last and isn't
            // called for entries without a model name or with an iOS one. An entry named "high" is
            // used up here and isn't compared with the device.
            if (entry?.deviceModel == null || entry.deviceModel.Contains(Platform_IOSKey) || SetBasicQualitySetting(entry))
                continue;
            if (!IsSame(entry.deviceModel, deviceData.deviceModel) && !IsSame(entry.deviceModelAlias, deviceData.deviceModelAlias))
                continue;
            specialQualitySettings = entry;
            specialModel = true;
            break;
        }
        YLog.Debug("Quality Setting Mgr loading step: >>>>>>>>>>> GlobalModel initFinish deviceData.deviceModel = " + deviceData.deviceModel);
        initFinish = true;
    }

    /// <summary>
    /// The test for empty keeps two missing aliases from counting as a match, which would give the
    /// device the first entry without an alias.
    /// </summary>
    static bool IsSame(string name, string other) => !string.IsNullOrEmpty(name) && name == other;

    public bool SetBasicQualitySetting(DynamicQualitySettings settings)
    {
        bool Is(string name) => settings.deviceModel == name || settings.deviceModelAlias == name;
        // The order decides when the two names point to different presets: a deviceModel of "low"
        // with the alias "medium" replaces the medium preset.
        if (Is(Medium_QualityKey))
            Medium_QualitySettings = settings;
        else if (Is(High_QualityKey))
            High_QualitySettings = settings;
        else if (Is(Super_QualityKey))
            Super_QualitySettings = settings;
        else if (Is(Low_QualityKey))
            Low_QualitySettings = settings;
        else
            return false;
        return true;
    }

    public string GetServerEnv()
    {
        // With nothing stored the answer is "prod", which also makes BasicResources pick its
        // production file.
        string env = SharePreference.GetString("serverEnv", "prod");
        YLog.Debug("Important! GetServerEnv is " + env);
        return env;
    }

    public int GetRelationship(string uid) => DataManager.IsMe(uid) ? 3 : 0;
}
