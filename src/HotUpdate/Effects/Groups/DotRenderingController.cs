using System;

/// <summary>Puts ambient light on the scene, or a blend of two.</summary>
public static class DotRenderingController
{
    public static void Apply(Rendering from, Rendering to, float lerp)
    {
        float t = Math.Clamp(lerp, 0, 1), shadow = float.Lerp(from.GI, to.GI, t);
        ShaderGlobals.SetFloat("_GlobalShadowIntensity", shadow);
        ref var now = ref RenderEnvironment.Current;
        now.ShadowIntensity = shadow;
        RenderingLighting a = from.Lighting, b = to.Lighting;
        switch (b.RenderingMode)
        {
            case RenderingMode.SkyBox:
                now.AmbientMode = AmbientMode.Sky;
                now.AmbientIntensity = float.Lerp(a.SkyBoxIntensity, b.SkyBoxIntensity, t);
                break;
            case RenderingMode.Color:
                now.AmbientMode = AmbientMode.Flat;
                now.AmbientSky = Color.Lerp(a.AmbientColor, b.AmbientColor, t);
                break;
            case RenderingMode.Gradient:
                now.AmbientMode = AmbientMode.Trilight;
                now.AmbientSky = Color.Lerp(a.AmbientColor, b.AmbientColor, t);
                now.AmbientEquator = Color.Lerp(a.AmbientEquatorColor, b.AmbientEquatorColor, t);
                now.AmbientGround = Color.Lerp(a.AmbientGroundColor, b.AmbientGroundColor, t);
                break;
        }
    }
}
