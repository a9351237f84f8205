/*
 * Puts one lighting state on a scene or captures it from there. ApplyDataChange sends the effect
 * to the controllers for lights, volume, ambient light and probe; SaveOnEditMode reads the scene
 * back into the same effect. Subclasses say where the effect is kept through GetEffect, and
 * DotTimeEffectConfig uses the two hooks to include the floor. Both directions need a
 * DotReferencesComponent and return quietly without one: applying can be given it, saving relies
 * on the bound one.
 */
using System;

/// <summary>Stores a scene's volume in a record; given by the tool that captures.</summary>
public delegate void OnEditorCallback(PostVolume volume, GlobalVolumeConfig config);

/// <summary>A lighting state that can be put on a scene, and written down from one.</summary>
[Serializable]
public abstract class SearchEffectGroup
{
    /// <summary>The scene objects that the group was last bound to.</summary>
    [Runtime] public DotReferencesComponent Component;

    /// <summary>
    /// Called before the rest of the scene is written down.
    /// </summary>
    protected virtual void OnSaveChildData(DotReferencesComponent groupComponent) { }

    /// <summary>
    /// Called last, when lights, volume, ambient light and probe have been handled.
    /// </summary>
    protected virtual void OnApplyDataChange(DotReferencesComponent groupComponent) { }

    public abstract EffectItem GetEffect();

    public virtual DotReferencesComponent GetReferencesComponent() => Component;

    /// <summary>On the given scene, or on the one that the group is bound to.</summary>
    public void ApplyDataChange(DotReferencesComponent groupComponent = null)
    {
        // A given scene serves for this call alone; Component keeps its binding.
        var scene = groupComponent == null ? GetReferencesComponent() : groupComponent;
        if (scene == null)
            return;
        var effect = GetEffect();
        // The same record is both start and end, with a factor of 1, so the state is put on whole
        // instead of blended. A light that the group lacks is passed as null on both sides.
        foreach (var id in Enum.GetValues<LightID>())
            DotLightController.Update(scene.Lights, id, effect.GetLightById(id), effect.GetLightById(id), 1);
        DotVolumeController.Apply(scene.GlobalVolume, effect.Volume);
        DotRenderingController.Apply(effect.Rendering, effect.Rendering, 1);
        DotProbeController.Apply(effect.ReflectionProbe, scene.Probe);
        OnApplyDataChange(scene);
    }

    /// <summary>Writes the bound scene's light down.</summary>
    public void SaveOnEditMode(OnEditorCallback callback)
    {
        var scene = GetReferencesComponent();
        if (scene == null)
            return;
        OnSaveChildData(scene);
        var effect = GetEffect();
        // A new record takes the place of the old one, so nothing of the earlier ambient settings
        // survives.
        effect.Rendering = new()
        {
            GI = DotRenderingController.GetGI(),
            Lighting = new()
            {
                RenderingMode = DotRenderingController.GetRenderMode(),
                SkyBoxIntensity = DotRenderingController.GetSkyBoxIntensity(),
                AmbientColor = DotRenderingController.GetAmbientColor(),
                AmbientEquatorColor = DotRenderingController.GetAmbientEquatorColor(),
                AmbientGroundColor = DotRenderingController.GetAmbientGroundColor(),
            },
        };
        // Must follow the getters: under three-colour light they give Color with white equator and
        // ground, which this replaces by Gradient and the environment's real colours.
        DotRenderingController.Save(effect.Rendering);
        // Writes into a probe that the effect already has; none is created, so an effect without
        // one stays without.
        DotProbeController.Save(scene.Probe, effect.ReflectionProbe);
        // Without a callback the volume record keeps its earlier values.
        callback?.Invoke(scene.GlobalVolume, effect.Volume);
        foreach (var id in Enum.GetValues<LightID>())
            DotLightController.Save(scene.Lights.Of(id), effect.GetLightById(id));
    }
}

[Serializable]
public class DotLevelEffectConfig : SearchEffectGroup
{
    public EffectItem Effect = new();

    public override EffectItem GetEffect() => Effect;

    /// <summary>
    /// Needed before SaveOnEditMode, and before ApplyDataChange when that is called without a
    /// scene.
    /// </summary>
    public void UpdateReferenceComponent(DotReferencesComponent component) => Component = component;
}

/// <summary>Also colours the scene's floor.</summary>
[Serializable]
public class DotTimeEffectConfig : SearchEffectGroup
{
    public bool IsDefault;
    public TimeEffectComponent Data = new();

    public override EffectItem GetEffect() => Data.Effect;

    public void SetReferenceComponent(DotReferencesComponent component) => Component = component;

    /// <summary>
    /// Writes straight into the record's fields. The shadow colour belongs to the effect, not to
    /// the floor, and both turn white if the scene has no floor material.
    /// </summary>
    protected override void OnSaveChildData(DotReferencesComponent groupComponent) => groupComponent.GetFloorColors(out Data.Floor.BaseColor, out Data.Effect.ShadowColor);

    protected override void OnApplyDataChange(DotReferencesComponent groupComponent) => groupComponent.RefreshFloor(Data);
}
