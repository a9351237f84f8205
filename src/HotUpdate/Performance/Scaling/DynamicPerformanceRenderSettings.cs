using System;

namespace Kivoro.DynamicPerformance;

/// <summary>What scalers want of the drawing. Most of it is the engine's own levers.</summary>
public static class DynamicPerformanceRenderSettings
{
    static DynamicPerformanceRenderSettings() => TestReset.Register(static () => (MainLightShadowCascadesCountBias, LutBias, AntiAliasingQualityBias) = (0, 0, 0));

    public static float MaxShadowDistanceMultiplier { get => Drawing.Savings.ShadowDistance; set => Drawing.Savings.ShadowDistance = Math.Clamp(value, 0, 1); }
    public static float MainLightShadowmapResolutionMultiplier { get => Drawing.Savings.ShadowSize; set => Drawing.Savings.ShadowSize = Math.Clamp(value, 0, 1); }
    public static float RenderScaleMultiplier { get => Drawing.Savings.RenderScale; set => Drawing.Savings.RenderScale = Math.Clamp(value, 0, 1); }

    /// <summary>The engine has one shadow map for everything: for renderers with several.</summary>
    public static int MainLightShadowCascadesCountBias { get; set; }

    public static int ShadowQualityBias { get => Drawing.Savings.ShadowQuality; set => Drawing.Savings.ShadowQuality = value; }

    /// <summary>How much is left of it while a scaler steers; 0 at rest, too.</summary>
    public static float LutBias { get; set; }
    public static int AntiAliasingQualityBias { get; set; }

    public static bool SkipDynamicBatching { get => Drawing.Savings.Batching; set => Drawing.Savings.Batching = value; }
    public static bool SkipFrontToBackSorting { get => Drawing.Savings.Sorting; set => Drawing.Savings.Sorting = value; }
    public static bool SkipTransparentObjects { get => Drawing.Savings.Transparent; set => Drawing.Savings.Transparent = value; }
}
