using System;

/// <summary>On a light template: the ambient light that goes with it.</summary>
public class DotLightingComponent : Behaviour
{
    public DotLightingConfig LightingConfig;

    void Awake() => UpdateRenderSettings();

    public void UpdateRenderSettings()
    {
        if (LightingConfig == null)
            return;
        RenderEnvironment.Current.AmbientIntensity = LightingConfig.SkyBoxIntensity;
        LightingConfig.Apply();
    }
}

[Serializable]
public class DotLightingConfig : RenderingLighting
{
    /// <summary>Of floors outside the room.</summary>
    public Color BackgroundPlaneColor = Color.White;

    public void Apply()
    {
        var rendering = new Rendering { GI = DotRenderingController.GetGI(), Lighting = this };
        DotRenderingController.Apply(rendering, rendering, 1);
    }
}
