/*
 * Offers shadow settings under two families of names that share one state. The main light's switch
 * and size are both read from the engine's single shadow size, and soft shadows from its shadow
 * quality, so changing one can change what another reports. Settings for additional lights and
 * cascades are only stored here and don't reach the engine. Properties ending in 4QualitySettings
 * forward to their 4GraphicsSettings partners.
 */
using System;
using System.Numerics;

namespace Script.Benchmark;

/// <summary>
/// Shadows, as the engine draws them now, and as the present quality has them. Here both are one; <see cref="Drawing.SetQuality"/> sets all of it anew.
/// </summary>
public static class RenderPipelineSettingsEx
{
    /// <summary>
    /// The size that shadows get when they are switched on from none.
    /// </summary>
    const int UsualSize = 1024;

    /// <summary>
    /// Only the stored properties are put back here, since the others keep their values in the
    /// engine's drawing settings.
    /// </summary>
    static RenderPipelineSettingsEx() => TestReset.Register(static () =>
        (AdditionalLightCastShadows4GraphicsSettings, AdditionalLightShadowResolution4GraphicsSettings, Cascade2Split4GraphicsSettings, Cascade4Split4GraphicsSettings) = (false, 0, 0, default));

    public static bool MainLightCastShadows4GraphicsSettings
    {
        get => Drawing.ShadowSize > 0;
        set
        {
            // Comparing first keeps a size already chosen: true leaves 2048 alone and turns 0 into
            // 1024, while false turns either into 0.
            if (value != Drawing.ShadowSize > 0)
                Drawing.ShadowSize = value ? UsualSize : 0;
        }
    }

    /// <summary>No more than the device can bear.</summary>
    public static int MainLightShadowResolution4GraphicsSettings { get => Drawing.ShadowSize; set => Drawing.ShadowSize = Math.Min(value, Drawing.MostShadowSize); }

    public static bool SoftShadowsEnabled4GraphicsSettings
    {
        get => Drawing.ShadowQuality > 0;
        // True lifts a quality of 0 to 1 and keeps a higher one; false drops it to 0, so the
        // former grade is lost when they are switched on again.
        set => Drawing.ShadowQuality = value ? Math.Max(Drawing.ShadowQuality, 1) : 0;
    }

    // The engine has one shadow map for everything: for renderers with several.

    public static bool AdditionalLightCastShadows4GraphicsSettings { get; set; }
    /// <summary>
    /// Unlike the main light's size, this one isn't held to what the device can bear.
    /// </summary>
    public static int AdditionalLightShadowResolution4GraphicsSettings { get; set; }
    public static float Cascade2Split4GraphicsSettings { get; set; }
    public static Vector3 Cascade4Split4GraphicsSettings { get; set; }

    /// <summary>
    /// Setting a value through this family shows at once in the other, with the same rules and
    /// limits.
    /// </summary>
    public static bool MainLightCastShadows4QualitySettings { get => MainLightCastShadows4GraphicsSettings; set => MainLightCastShadows4GraphicsSettings = value; }
    public static int MainLightShadowResolution4QualitySettings { get => MainLightShadowResolution4GraphicsSettings; set => MainLightShadowResolution4GraphicsSettings = value; }
    public static bool SoftShadowsEnabled4QualitySettings { get => SoftShadowsEnabled4GraphicsSettings; set => SoftShadowsEnabled4GraphicsSettings = value; }
    public static bool AdditionalLightCastShadows4QualitySettings { get => AdditionalLightCastShadows4GraphicsSettings; set => AdditionalLightCastShadows4GraphicsSettings = value; }

    public static int AdditionalLightShadowResolution4QualitySettings
    {
        get => AdditionalLightShadowResolution4GraphicsSettings;
        set => AdditionalLightShadowResolution4GraphicsSettings = value;
    }

    /// <summary>
    /// The split goes to the stored property unchanged, and the test reset returns it to 0.
    /// </summary>
    public static float Cascade2Split4QualitySettings { get => Cascade2Split4GraphicsSettings; set => Cascade2Split4GraphicsSettings = value; }
    public static Vector3 Cascade4Split4QualitySettings { get => Cascade4Split4GraphicsSettings; set => Cascade4Split4GraphicsSettings = value; }
}
