/*
 * Carries a quality preset from one run to the next through the preferences. UpdateCache picks the
 * preset for the device and Keep writes it, without touching the engine; ApplyCachedSettings reads
 * it back and hands it to Apply, which checks the values and sets the engine. On a first start the
 * manager calls both in that order, while later starts apply the kept values first and store new
 * ones for the following start. Apply also serves presets that never went through the preferences.
 */
using System;
using App.Data.Models;

namespace Script.Benchmark;

// The preset of the last run, in the program's preferences.
public partial class QualitySettingMgr
{
    const string CachedKey = "QualitySettingCached", LevelKey = "QualitySettingPipelineAssetLevel", RenderScaleKey = "QualitySettingRenderScale", TextureQualityKey = "QualitySettingTextureQuality",
        LODBiasKey = "QualitySettingLODBias", ShadowsKey = "QualitySettingMainLightCastShadows", LightsKey = "QualitySettingAdditionalLights", SoftShadowsKey = "QualitySettingSoftShadows",
        ShadowResolutionKey = "QualitySettingShadowResolution", PeopleKey = "QualitySettingPeopleNumberOneScreen", MakeupBatchesKey = "QualitySettingMakeupBatches",
        StaticBatchKey = "KeyQSMStaticBatchEnable", ARFurKey = "QualitySettingARFurEnable", ARRenderScaleKey = "QualitySettingARRenderScale";

    /// <summary>
    /// Apply ignores scales and light counts outside these bounds.
    /// </summary>
    const float LeastScale = 0.1f, MostScale = 2;
    const int MostLights = 10, BestIndex = 3;

    /// <summary>
    /// A missing flag means that nothing is kept, and the manager then makes a preset at once.
    /// </summary>
    static bool HasCache => SharePreference.GetInt(CachedKey) == 1;

    void UpdateCache()
    {
        var model = DataManager.Instance.GlobalModel;
        if (model.specialModel && model.specialQualitySettings.pipelineAssetLevel is >= 0 and <= BestIndex and var own)
            qualityLevel = (DeviceLevel)own;
        // A special model brings its own preset, whatever the device's level; a level without a
        // preset gets the default one.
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
        // On a first run the flag follows the values, so HasCache turns true only after they have
        // been handed over for saving.
        SharePreference.SaveInt(CachedKey, 1);
    }

    /// <summary>
    /// ApplyCachedSettings doesn't read all of these back: the manager's static properties look up
    /// texture quality, people and makeup batches in the preferences whenever they are asked. A key
    /// renamed here must stay the same for them.
    /// </summary>
    static void Keep(DynamicQualitySettings preset)
    {
        SharePreference.SaveFloat(RenderScaleKey, preset.renderScale);
        SharePreference.SaveInt(TextureQualityKey, preset.textureQuality);
        SharePreference.SaveFloat(LODBiasKey, preset.LODBias);
        // Switches are stored as 1 or 0, and readers compare with 1.
        SharePreference.SaveInt(ShadowsKey, preset.mainLightCastShadows ? 1 : 0);
        SharePreference.SaveInt(LightsKey, preset.additionalLights);
        SharePreference.SaveInt(SoftShadowsKey, preset.softShadows ? 1 : 0);
        SharePreference.SaveInt(ShadowResolutionKey, preset.shadowResolution);
        SharePreference.SaveFloat(PeopleKey, preset.peopleNumberOneScreen);
        SharePreference.SaveInt(MakeupBatchesKey, preset.makeupBatches ? 1 : 0);
        SharePreference.SaveInt(StaticBatchKey, preset.staticBatchEnable ? 1 : 0);
        SharePreference.SaveInt(ARFurKey, preset.ARFurEnable ? 1 : 0);
        SharePreference.SaveFloat(ARRenderScaleKey, preset.ARRenderScale);
        // Only for whoever looks at the preferences.
        SharePreference.SaveInt("QualitySettingMsaa", preset.msaa ? 1 : 0);
        SharePreference.SaveInt("QualitySettingSkinWeights", preset.skinWeights);
        // Written as 0 whatever the preset holds.
        SharePreference.SaveInt("QualitySettingBakeMesh", 0);
        SharePreference.SaveInt("QualitySettingDynamicMeshCombiner", preset.dynamicMeshCombiner ? 1 : 0);
        SharePreference.SaveInt("QualitySettingSelfShadow", preset.selfShadow ? 1 : 0);
        SharePreference.SaveInt("QualitySettingHDR", preset.HDR ? 1 : 0);
        SharePreference.SaveFloat("QualitySettingFurMaxOverdraw", preset.furMaxOverdraw);
    }

    void ApplyCachedSettings()
    {
        QualitySettingChanger.ModifyQualitySettings(SharePreference.GetInt(LevelKey, BestIndex) is >= 0 and < BestIndex and var level ? level : BestIndex);
        // Only the fields that Apply reads are filled. Each has its own fallback for a missing
        // key, such as shadows on at 1024.
        var preset = new DynamicQualitySettings
        {
            renderScale = SharePreference.GetFloat(RenderScaleKey, RenderScale), LODBias = SharePreference.GetFloat(LODBiasKey, 1), additionalLights = (short)SharePreference.GetInt(LightsKey, 2),
            softShadows = SharePreference.GetInt(SoftShadowsKey, 1) == 1, mainLightCastShadows = SharePreference.GetInt(ShadowsKey, 1) == 1, shadowResolution = SharePreference.GetInt(ShadowResolutionKey, 1024),
        };
        Apply(preset);
        // Apply sets none of these three; they are properties for other code to ask.
        StaticBatchIsEnable = SharePreference.GetInt(StaticBatchKey, 1) == 1;
        ARFurEnable = SharePreference.GetInt(ARFurKey, 0) == 1;
        ARRenderScale = SharePreference.GetFloat(ARRenderScaleKey, ARRenderScale);
        // The property follows only if the engine took the scale. A kept 3 is above the bound, so
        // Apply skips it and the property stays at its former value, 0.9 at first. The check
        // therefore has to come after Apply.
        if (Drawing.RenderScale == preset.renderScale)
            RenderScale = preset.renderScale;
    }

    /// <summary>What makes no sense changes nothing.</summary>
    internal static void Apply(DynamicQualitySettings preset)
    {
        // Each value is judged alone: a LOD bias of 0 is skipped while a good render scale beside
        // it still counts.
        if (preset.renderScale is >= LeastScale and <= MostScale)
            Drawing.RenderScale = preset.renderScale;
        if (preset.LODBias is >= LeastScale and <= MostScale)
            Drawing.LodBias = preset.LODBias;
        if (preset.additionalLights is >= 0 and <= MostLights)
            Drawing.AdditionalLights = preset.additionalLights;
        // Soft ones cost more than some devices can bear: a preset only takes them away.
        if (!preset.softShadows)
            RenderPipelineSettingsEx.SoftShadowsEnabled4GraphicsSettings = false;
        // This has to precede the resolution. Turning shadows on from none sets a usual size,
        // which the preset's own size then replaces; the other way round, turning them off would
        // wipe the size out.
        RenderPipelineSettingsEx.MainLightCastShadows4GraphicsSettings = preset.mainLightCastShadows;
        // A size above 0 is itself what counts as shadows being on, so none may be set while the
        // preset wants them off. Other sizes, such as 300, leave the present one.
        if (preset.mainLightCastShadows && preset.shadowResolution is 256 or 512 or 1024 or 2048 or 4096)
            RenderPipelineSettingsEx.MainLightShadowResolution4GraphicsSettings = preset.shadowResolution;
    }
}
