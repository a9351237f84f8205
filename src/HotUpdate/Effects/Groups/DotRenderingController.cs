/*
 * Moves ambient light between Rendering records and RenderEnvironment.Current. Apply blends two
 * records into the environment, and the second record's mode decides which colours are written.
 * The getters and Save go the other way: SearchEffectGroup.SaveOnEditMode first fills a new record
 * from the getters, then passes it to Save. That order matters, because the getters know just sky
 * and plain colour, while Save also recognises three colours and overwrites what they put there.
 */
using System;

/// <summary>Puts ambient light on the scene, or a blend of two, and writes down the scene's own.</summary>
public static class DotRenderingController
{
    public static float GetGI() => RenderEnvironment.Current.ShadowIntensity;

    /// <summary>
    /// Three-colour light is reported as Color here; Save turns it into Gradient.
    /// </summary>
    public static RenderingMode GetRenderMode() => IsSky ? RenderingMode.SkyBox : RenderingMode.Color;

    public static float GetSkyBoxIntensity() => RenderEnvironment.Current.AmbientIntensity;

    public static Color GetAmbientColor() => IsSky ? Color.White : RenderEnvironment.Current.AmbientSky;

    public static Color GetAmbientEquatorColor() => Color.White;

    public static Color GetAmbientGroundColor() => Color.White;

    static bool IsSky => RenderEnvironment.Current.AmbientMode == AmbientMode.Sky;

    public static void Apply(Rendering from, Rendering to, float lerp)
    {
        // Held within 0 and 1, so a factor outside cannot overshoot. With GI going from 1 to .5, a
        // lerp of .25 gives .875.
        float t = Math.Clamp(lerp, 0, 1), shadow = float.Lerp(from.GI, to.GI, t);
        ShaderGlobals.SetFloat("_GlobalShadowIntensity", shadow);
        // By reference, so the assignments below reach the environment itself.
        ref var now = ref RenderEnvironment.Current;
        now.ShadowIntensity = shadow;
        RenderingLighting a = from.Lighting, b = to.Lighting;
        // The mode switches at the first step; the values alone are blended. The first record's
        // fields are read whatever its own mode is, so a sky record blended towards a colour
        // starts from its AmbientColor, which is white unless set.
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

    /// <summary>The ambient mode with the colours that it uses.</summary>
    public static void Save(Rendering to)
    {
        var (now, lighting) = (RenderEnvironment.Current, to.Lighting);
        switch (now.AmbientMode)
        {
            case AmbientMode.Flat:
                (lighting.RenderingMode, lighting.AmbientColor) = (RenderingMode.Color, now.AmbientSky);
                break;
            case AmbientMode.Trilight:
                (lighting.RenderingMode, lighting.AmbientColor) = (RenderingMode.Gradient, now.AmbientSky);
                (lighting.AmbientEquatorColor, lighting.AmbientGroundColor) = (now.AmbientEquator, now.AmbientGround);
                break;
            // The intensity is not touched here; the record keeps what GetSkyBoxIntensity gave it.
            case AmbientMode.Sky:
                lighting.RenderingMode = RenderingMode.SkyBox;
                break;
        }
    }
}
