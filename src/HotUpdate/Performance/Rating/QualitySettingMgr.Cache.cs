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

    /// <summary>What makes no sense changes nothing.</summary>
    void ApplyCachedSettings()
    {
        QualitySettingChanger.ModifyQualitySettings(SharePreference.GetInt(LevelKey, BestIndex) is >= 0 and < BestIndex and var level ? level : BestIndex);
        if (SharePreference.GetFloat(RenderScaleKey, RenderScale) is >= LeastScale and <= MostScale and var scale)
            Drawing.RenderScale = RenderScale = scale;
        if (SharePreference.GetFloat(LODBiasKey, 1) is >= LeastScale and <= MostScale and var bias)
            Drawing.LodBias = bias;
        if (SharePreference.GetInt(LightsKey, 2) is >= 0 and <= MostLights and var lights)
            Drawing.AdditionalLights = lights;
        if (SharePreference.GetInt(SoftShadowsKey, 1) != 1)
            Drawing.ShadowQuality = 0;
        if (SharePreference.GetInt(ShadowsKey, 1) != 1)
            Drawing.ShadowSize = 0;
        else if (SharePreference.GetInt(ShadowResolutionKey, 1024) is var width && width is 256 or 512 or 1024 or 2048 or 4096)
            Drawing.ShadowSize = Math.Min(width, Drawing.MostShadowSize);
    }
}
