using System;
using App.Data.Models;

namespace Script.Benchmark;

// The preset of the last run, in the program's preferences.
public partial class QualitySettingMgr
{
    const string CachedKey = "QualitySettingCached", LevelKey = "QualitySettingPipelineAssetLevel", RenderScaleKey = "QualitySettingRenderScale", TextureQualityKey = "QualitySettingTextureQuality",
        LODBiasKey = "QualitySettingLODBias", ShadowsKey = "QualitySettingMainLightCastShadows", LightsKey = "QualitySettingAdditionalLights", SoftShadowsKey = "QualitySettingSoftShadows",
        ShadowResolutionKey = "QualitySettingShadowResolution", PeopleKey = "QualitySettingPeopleNumberOneScreen";

    const float LeastScale = 0.1f, MostScale = 2;
    const int MostLights = 10, BestIndex = 3;

    static bool HasCache => SharePreference.GetInt(CachedKey) == 1;

    void UpdateCache()
    {
        var model = DataManager.Instance.GlobalModel;
        if (model.specialModel && model.specialQualitySettings.pipelineAssetLevel is >= 0 and <= BestIndex and var own)
            qualityLevel = (DeviceLevel)own;
        var preset = model.specialModel ? model.specialQualitySettings : qualityLevel switch
        {
            DeviceLevel.Low => model.Low_QualitySettings,
            DeviceLevel.Medium => model.Medium_QualitySettings,
            DeviceLevel.High => model.High_QualitySettings,
            DeviceLevel.Super => model.Super_QualitySettings,
            _ => model.GetDefaultQualitySettings(),
        };
        SharePreference.SaveInt(LevelKey, (int)qualityLevel);
        Keep(preset);
        SharePreference.SaveInt(CachedKey, 1);
    }

    static void Keep(DynamicQualitySettings preset)
    {
        SharePreference.SaveFloat(RenderScaleKey, preset.renderScale);
        SharePreference.SaveInt(TextureQualityKey, preset.textureQuality);
        SharePreference.SaveFloat(LODBiasKey, preset.LODBias);
        SharePreference.SaveInt(ShadowsKey, preset.mainLightCastShadows ? 1 : 0);
        SharePreference.SaveInt(LightsKey, preset.additionalLights);
        SharePreference.SaveInt(SoftShadowsKey, preset.softShadows ? 1 : 0);
        SharePreference.SaveInt(ShadowResolutionKey, preset.shadowResolution);
        SharePreference.SaveFloat(PeopleKey, preset.peopleNumberOneScreen);
    }

    void ApplyCachedSettings()
    {
        QualitySettingChanger.ModifyQualitySettings(SharePreference.GetInt(LevelKey, BestIndex) is >= 0 and < BestIndex and var level ? level : BestIndex);
        var preset = new DynamicQualitySettings
        {
            renderScale = SharePreference.GetFloat(RenderScaleKey, RenderScale), LODBias = SharePreference.GetFloat(LODBiasKey, 1), additionalLights = (short)SharePreference.GetInt(LightsKey, 2),
            softShadows = SharePreference.GetInt(SoftShadowsKey, 1) == 1, mainLightCastShadows = SharePreference.GetInt(ShadowsKey, 1) == 1, shadowResolution = SharePreference.GetInt(ShadowResolutionKey, 1024),
        };
        Apply(preset);
        if (Drawing.RenderScale == preset.renderScale)
            RenderScale = preset.renderScale;
    }

    /// <summary>What makes no sense changes nothing.</summary>
    internal static void Apply(DynamicQualitySettings preset)
    {
        if (preset.renderScale is >= LeastScale and <= MostScale)
            Drawing.RenderScale = preset.renderScale;
        if (preset.LODBias is >= LeastScale and <= MostScale)
            Drawing.LodBias = preset.LODBias;
        if (preset.additionalLights is >= 0 and <= MostLights)
            Drawing.AdditionalLights = preset.additionalLights;
        if (!preset.softShadows)
            Drawing.ShadowQuality = 0;
        if (!preset.mainLightCastShadows)
            Drawing.ShadowSize = 0;
        else if (preset.shadowResolution is 256 or 512 or 1024 or 2048 or 4096)
            Drawing.ShadowSize = Math.Min(preset.shadowResolution, Drawing.MostShadowSize);
    }
}
