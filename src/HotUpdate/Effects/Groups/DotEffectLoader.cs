using System;
using System.Linq;
using Script.Benchmark;

/// <summary>What a loader does: nothing, a group by quality, a template by quality, or a group by quality and time of day.</summary>
public enum DotEffectLoadType { None, LoadBySetting, LoadByLevelsPrefab, LoadByTimes }

/// <summary>Gives a scene its light, and anew when the quality changes.</summary>
public class DotEffectLoader : Behaviour
{
    public DotEffectLoadType LoadType = DotEffectLoadType.LoadBySetting;
    public DotPrefabLevelConfig LevelConfig;
    public DotDovSpaceLevelsConfig DovSpaceLevelsConfig;

    /// <summary>A template with a child for each quality, named after it.</summary>
    public SceneObject LevelsPrefabAsset;
    public WeatherTime PreviewTime = WeatherTime.Daylight;
    public DotReferencesComponent ReferencesComponent;
    public SceneObject BackgroundPlane;

    [Runtime] KivoroQualityLevel qualityLevel;
    [Runtime] bool _firstVisible;
    [Runtime] SceneObject content;

    public KivoroQualityLevel QualityLevel
    {
        get => qualityLevel;
        set => qualityLevel = (KivoroQualityLevel)Math.Min((int)value, (int)KivoroQualityLevel.APlus);
    }

    static KivoroQualityLevel Engines => (KivoroQualityLevel)Math.Min(QualitySettingChanger.CurrentQualityIndex, (int)KivoroQualityLevel.APlus);

    void Awake() => qualityLevel = Engines;

    void OnEnable() => _firstVisible = true;

    void LateUpdate()
    {
        if (_firstVisible)
        {
            _firstVisible = false;
            StartLoad();
        }
        if (Engines == qualityLevel)
            return;
        qualityLevel = Engines;
        if (LoadType == DotEffectLoadType.LoadBySetting && LevelConfig != null)
            StartLoad();
    }

    public SceneObject LoadGameObject(DotEffectLoadType type, SceneObject asset)
    {
        LoadType = type;
        if (type == DotEffectLoadType.LoadByLevelsPrefab)
            LevelsPrefabAsset = asset;
        return StartLoad();
    }

    /// <returns>The new light's object when it comes from a template.</returns>
    public SceneObject StartLoad()
    {
        switch (LoadType)
        {
            case DotEffectLoadType.None:
                Clear();
                break;
            case DotEffectLoadType.LoadBySetting when LevelConfig == null:
                Log.Error("ReLoad fail. LevelConfig is null.");
                break;
            case DotEffectLoadType.LoadBySetting:
                LevelConfig[qualityLevel]?.ApplyDataChange(ReferencesComponent);
                break;
            case DotEffectLoadType.LoadByLevelsPrefab when LevelsPrefabAsset == null:
                Log.Info("no light template yet");
                break;
            case DotEffectLoadType.LoadByLevelsPrefab:
                return LoadTemplate();
            case DotEffectLoadType.LoadByTimes:
                DovSpaceLevelsConfig?[qualityLevel]?[(int)PreviewTime]?.ApplyDataChange(ReferencesComponent);
                break;
        }
        return null;
    }

    SceneObject LoadTemplate()
    {
        var made = SceneObject.Instantiate(LevelsPrefabAsset);
        made.Name = LevelsPrefabAsset.Name;
        for (int i = made.Transform.ChildCount - 1; i >= 0; i--)
        {
            var level = made.Transform.GetChild(i).SceneObject;
            if (level.Name.Equals(qualityLevel.ToString(), StringComparison.OrdinalIgnoreCase))
                level.SetActive(true);
            else
                DestroyNow(level);
        }
        Clear();
        made.Transform.SetParent(Transform, false);
        content = made;
        if (TryGetConfig(out var config))
        {
            config.Apply();
            if (BackgroundPlane != null && BackgroundPlane.GetInChildren<MeshRenderer>() is { } plane && plane.SharedMaterial is { } material)
                material.SetColor("_BaseColor", config.BackgroundPlaneColor);
        }
        return made;
    }

    void Clear()
    {
        content = null;
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
            DestroyNow(Transform.GetChild(i).SceneObject);
    }

    bool TryGetConfig(out DotLightingConfig config)
    {
        config = content != null && content.GetInChildren<DotLightingComponent>() is { } light ? light.LightingConfig : null;
        return config != null;
    }

    /// <summary>White until a template is there.</summary>
    public bool TryGetBackgroundPlaneColor(out Color color)
    {
        bool found = TryGetConfig(out var config);
        color = found ? config.BackgroundPlaneColor : Color.White;
        return found;
    }
}

/// <summary>On a light template: the ambient light that goes with it.</summary>
public class DotLightingComponent : Behaviour
{
    public DotLightingConfig LightingConfig;
}

[Serializable]
public class DotLightingConfig : RenderingLighting
{
    public Color BackgroundPlaneColor = Color.White;

    public void Apply()
    {
        RenderEnvironment.Current.AmbientIntensity = SkyBoxIntensity;
        var rendering = new Rendering { GI = RenderEnvironment.Current.ShadowIntensity, Lighting = this };
        DotRenderingController.Apply(rendering, rendering, 1);
    }
}

public static class SceneExtends
{
    /// <summary>Only a loader on a root object counts.</summary>
    public static bool TryGetDotEffectLoader(this Scene scene, out DotEffectLoader effectLoader)
    {
        effectLoader = scene.Roots.Select(r => r.Get<DotEffectLoader>()).FirstOrDefault(l => l != null);
        return effectLoader != null;
    }

    public static bool TryGetDotEffectLoader(this SceneObject target, out DotEffectLoader effectLoader) => target.Scene.TryGetDotEffectLoader(out effectLoader);
}
