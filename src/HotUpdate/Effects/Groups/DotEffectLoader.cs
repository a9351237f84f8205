/*
 * Brings light into a scene in the way LoadType says: a config group is applied to the referenced
 * components, or a template is instantiated and kept by View below this object. Everything goes
 * through StartLoad, which runs in the first LateUpdate after enabling, when the scene becomes
 * active, when the quality changes for LoadBySetting, and on LoadGameObject. Awake makes the view
 * that the template way and None rely on.
 */
using System;
using System.Collections.Generic;

/// <summary>What a loader does: nothing, a group by quality, a template by quality, or a group by quality and time of day.</summary>
public enum DotEffectLoadType { None, LoadBySetting, LoadByLevelsPrefab, LoadByTimes }

/// <summary>Gives a scene its light, and anew when the quality changes or the scene comes back to the front.</summary>
public class DotEffectLoader : Behaviour
{
    public DotEffectLoadType LoadType = DotEffectLoadType.LoadBySetting;
    [Runtime] KivoroQualityLevel qualityLevel = KivoroQualityLevel.APlus;
    public DotPrefabLevelConfig LevelConfig;
    public DotDovSpaceLevelsConfig DovSpaceLevelsConfig;

    /// <summary>A template with a child for each quality, named after it.</summary>
    public SceneObject LevelsPrefabAsset;
    public WeatherTime PreviewTime = WeatherTime.Daylight;
    public DotReferencesComponent ReferencesComponent;
    public SceneObject BackgroundPlane;

    [Runtime] View _view;
    /// <summary>
    /// Set at each enabling, so the load waits for LateUpdate and sees what was configured earlier
    /// in the frame.
    /// </summary>
    [Runtime] bool _firstVisible = true;
    [Runtime] Scene scene;

    public KivoroQualityLevel QualityLevel
    {
        get => qualityLevel;
        set => qualityLevel = value.AtMostBest();
    }

    void Awake()
    {
        _view = new(SceneObject);
        // Taken at once, so that the first LateUpdate doesn't see a change of quality and load
        // twice.
        qualityLevel = KivoroQualityLevelExtension.Engines;
    }

    void OnEnable()
    {
        // Kept in a field so that OnDisable leaves the same scene it registered with, even if the
        // object has moved to another.
        scene = SceneObject.Scene;
        scene.RegisterActiveChange(OnSceneActive);
        _firstVisible = true;
    }

    void OnDisable() => scene.RemoveActiveChangeListener(OnSceneActive);

    void OnDestroy() => _view?.Destroy();

    void OnSceneActive(bool active)
    {
        if (!active)
            return;
        try
        {
            StartLoad();
        }
        catch (Exception e)
        {
            // A failed load is logged here and doesn't reach whoever announced the change.
            YLog.Error(e, Name);
        }
    }

    void LateUpdate()
    {
        if (_firstVisible)
        {
            // Cleared before loading, so a load that throws isn't tried again each frame.
            _firstVisible = false;
            StartLoad();
        }
        var engines = KivoroQualityLevelExtension.Engines;
        if (engines == qualityLevel)
            return;
        qualityLevel = engines;
        // Only groups by quality load again at once. The other types have the new level noted
        // above and use it at the next StartLoad.
        if (LoadType != DotEffectLoadType.LoadBySetting || LevelConfig == null)
            return;
        LevelConfig.PreviewQualityLevel = engines;
        StartLoad();
    }

    /// <summary>
    /// The asset counts only for LoadByLevelsPrefab; with other types it is ignored and the result
    /// is null.
    /// </summary>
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
                _view.Destroy();
                break;
            case DotEffectLoadType.LoadBySetting when LevelConfig == null:
                Log.Error("ReLoad fail. LevelConfig is null.");
                break;
            // A level without a group matches no case, and the light stays as it was.
            case DotEffectLoadType.LoadBySetting when LevelConfig[qualityLevel] is { } group:
                group.UpdateReferenceComponent(ReferencesComponent);
                group.ApplyDataChange();
                break;
            case DotEffectLoadType.LoadByLevelsPrefab when LevelsPrefabAsset == null:
                Log.Info("no light template yet");
                break;
            case DotEffectLoadType.LoadByLevelsPrefab:
                return LoadTemplate();
            case DotEffectLoadType.LoadByTimes when DovSpaceLevelsConfig != null:
                DovSpaceLevelsConfig.PreviewTime = PreviewTime;
                DovSpaceLevelsConfig.UpdateReferenceComponent(ReferencesComponent);
                DovSpaceLevelsConfig.Refresh(qualityLevel);
                break;
        }
        return null;
    }

    SceneObject LoadTemplate()
    {
        // What is off in the template never wakes in the copy.
        var levels = LevelsPrefabAsset.Transform;
        // This switches the template's own children, so each load has to set them all, on as well
        // as off. Case doesn't matter: a child named "aplus" serves APlus.
        for (int i = 0; i < levels.ChildCount; i++)
            levels.GetChild(i).SceneObject.SetActive(levels.GetChild(i).Name.Equals(qualityLevel.ToString(), StringComparison.OrdinalIgnoreCase));
        var made = SceneObject.Instantiate(LevelsPrefabAsset);
        // Runs backwards, because DestroyNow shortens the list of children at once.
        for (int i = made.Transform.ChildCount - 1; i >= 0; i--)
            if (!made.Transform.GetChild(i).SceneObject.ActiveSelf)
                DestroyNow(made.Transform.GetChild(i).SceneObject);
        made.Name = LevelsPrefabAsset.Name.Replace("(Clone)", "");
        _view.SetContent(made);
        // Without a lighting config the copy is still kept and returned, but ambient light and
        // plane aren't touched here.
        if (made.GetInChildren<DotLightingComponent>() is { LightingConfig: { } config } light)
        {
            light.UpdateRenderSettings();
            // The material is a shared one, so whatever else uses it takes the colour too.
            if (BackgroundPlane != null && BackgroundPlane.GetInChildren<MeshRenderer>() is { SharedMaterial: { } material })
                material.SetColor("_BaseColor", config.BackgroundPlaneColor);
        }
        return made;
    }

    /// <summary>White until a template is there.</summary>
    public bool TryGetBackgroundPlaneColor(out Color color)
    {
        var config = _view.GetContent() is { } content && content != null && content.GetInChildren<DotLightingComponent>() is { } light ? light.LightingConfig : null;
        color = config == null ? Color.White : config.BackgroundPlaneColor;
        return config != null;
    }

    /// <summary>Writes the scene's light down in the groups by quality.</summary>
    public void SaveOnEditMode(bool saveAll, out List<DotLevelEffectConfig> saved, OnEditorCallback callback)
    {
        // Stays empty without a LevelConfig, or when only the current level is asked for and
        // LoadType isn't LoadBySetting. With saveAll the type doesn't matter.
        saved = [];
        if (LevelConfig == null)
            return;
        if (saveAll)
            saved = [LevelConfig.LevelAPlus, LevelConfig.LevelA, LevelConfig.LevelB, LevelConfig.LevelC];
        else if (LoadType == DotEffectLoadType.LoadBySetting)
            saved = [LevelConfig[qualityLevel]];
        // Levels without a group are missing from the caller's list as well.
        saved.RemoveAll(g => g == null);
        foreach (var group in saved)
        {
            group.UpdateReferenceComponent(ReferencesComponent);
            group.SaveOnEditMode(callback);
        }
    }

    /// <summary>Holds what a loader has made, and nothing else.</summary>
    sealed class View(SceneObject root)
    {
        SceneObject _content;

        public SceneObject GetContent() => _content;

        public void SetContent(SceneObject obj)
        {
            // Has to come before SetParent: it clears all children of the root, and the new object
            // would go with them.
            Destroy();
            obj.Transform.SetParent(root.Transform, false);
            obj.Transform.LocalPosition = default;
            obj.Transform.LocalEuler = default;
            _content = obj;
        }

        /// <summary>
        /// Removes each child of the root, even one that didn't come through SetContent, so nothing
        /// else should be kept below a loader.
        /// </summary>
        public void Destroy()
        {
            _content = null;
            // The root may already be gone when the loader itself is destroyed.
            if (root == null)
                return;
            for (int i = root.Transform.ChildCount - 1; i >= 0; i--)
                DestroyNow(root.Transform.GetChild(i).SceneObject);
        }
    }
}
