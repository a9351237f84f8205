/*
 * The concrete scalers, each tied to one lever of the drawing, the camera or the frame rate. Own
 * picks the scaler's record from the settings, OnEnabled notes the current value where one is
 * kept, OnLevel writes the lowered one and OnDisabled restores. Most write only when ScaleChanged
 * reports a new Scale, so a step without effect leaves the lever alone. DynamicFramerate is
 * different: it moves by fixed amounts in the hooks for up and down and doesn't use Scale.
 */
using Drawn = Kivoro.DynamicPerformance.DynamicPerformanceRenderSettings;

namespace Kivoro.DynamicPerformance;

// Switched on, each remembers what it finds; switched off, it puts that back.

/// <summary>Smooth edges.</summary>
public class DynamicDynamicMSAA : DynamicPerformanceScaler
{
    const int Best = 2;

    int m_DefaultAA;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicMSAA;
    protected override void OnEnabled() => m_DefaultAA = Drawn.AntiAliasingQualityBias;

    protected override void OnDisabled()
    {
        Drawn.AntiAliasingQualityBias = m_DefaultAA;
        // Goes to 0, not to a remembered value: only the bias is kept from before.
        Drawing.Savings.Smoothing = 0;
    }

    protected override void OnLevel()
    {
        if (!ScaleChanged())
            return;
        // The cast cuts off: a Scale of 0.9 gives 1.8 and so 1. Smoothing counts the other way, as
        // what is taken from the best: bias 2 gives 0, bias 0 gives 2.
        Drawn.AntiAliasingQualityBias = (int)(Scale * Best);
        Drawing.Savings.Smoothing = Best - Drawn.AntiAliasingQualityBias;
    }
}

/// <summary>Opaque things from near to far.</summary>
public class DynamicDynamicSorting : DynamicPerformanceScaler
{
    bool m_DefaultSorting;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicSorting;
    protected override void OnEnabled() => m_DefaultSorting = Drawn.SkipFrontToBackSorting;
    protected override void OnDisabled() => Drawn.SkipFrontToBackSorting = m_DefaultSorting;

    protected override void OnLevel()
    {
        // On or off, nothing between: with bounds 0 and 1 and a single level, level 1 gives Scale
        // 0 and sorting is skipped.
        if (ScaleChanged())
            Drawn.SkipFrontToBackSorting = Scale < 1;
    }
}

/// <summary>What has the same material goes together.</summary>
public class DynamicBatching : DynamicPerformanceScaler
{
    bool m_DefaultState;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicBatching;
    protected override void OnEnabled() => m_DefaultState = Drawn.SkipDynamicBatching;
    protected override void OnDisabled() => Drawn.SkipDynamicBatching = m_DefaultState;

    protected override void OnLevel()
    {
        if (ScaleChanged())
            Drawn.SkipDynamicBatching = Scale < 1;
    }
}

/// <summary>Triangles of what is far.</summary>
public class DynamicLOD : DynamicPerformanceScaler
{
    float m_DefaultLodBias;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicLOD;
    protected override void OnEnabled() => m_DefaultLodBias = Drawing.Savings.Detail;
    protected override void OnDisabled() => Drawing.Savings.Detail = m_DefaultLodBias;

    protected override void OnLevel()
    {
        // Multiplies the remembered value, not the current one, so steps don't pile up: from 2, a
        // Scale of 0.5 gives 1 and one of 0.25 gives 0.5.
        if (ScaleChanged())
            Drawing.Savings.Detail = m_DefaultLodBias * Scale;
    }
}

/// <summary>Tone and colour of the finished picture.</summary>
public class DynamicLut : DynamicPerformanceScaler
{
    float m_DefaultLutBias;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicLut;
    protected override void OnEnabled() => m_DefaultLutBias = Drawn.LutBias;

    protected override void OnDisabled()
    {
        Drawn.LutBias = m_DefaultLutBias;
        Drawing.Savings.Grading = false;
    }

    protected override void OnLevel()
    {
        if (!ScaleChanged())
            return;
        // The bias tells how much is left, while Grading is the switch that reaches the engine.
        // Back at a Scale of 1 the bias stays 1 until the scaler is switched off.
        Drawn.LutBias = Scale;
        Drawing.Savings.Grading = Scale < 1;
    }
}

/// <summary>
/// Number of shadow cascades. It writes a plain property that touches none of the engine's savings,
/// so only a renderer that reads it shows a difference.
/// </summary>
public class DynamicShadowCascade : DynamicPerformanceScaler
{
    const int Most = 2;

    int m_DefaultCascadeCount;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicShadowCascade;
    protected override void OnEnabled() => m_DefaultCascadeCount = Drawn.MainLightShadowCascadesCountBias;
    protected override void OnDisabled() => Drawn.MainLightShadowCascadesCountBias = m_DefaultCascadeCount;

    protected override void OnLevel()
    {
        // Cuts off towards 0: a Scale of 0.5 gives 1, one of 0.4 gives 0.8 and so 0.
        if (ScaleChanged())
            Drawn.MainLightShadowCascadesCountBias = (int)(Scale * Most);
    }
}

/// <summary>
/// How far away shadows are still drawn. The property clamps to 0 to 1, so a bound of 1.2 has the
/// effect of 1.
/// </summary>
public class DynamicShadowDistance : DynamicPerformanceScaler
{
    float m_DefaultShadowDistance;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicShadowDistance;
    protected override void OnEnabled() => m_DefaultShadowDistance = Drawn.MaxShadowDistanceMultiplier;
    protected override void OnDisabled() => Drawn.MaxShadowDistanceMultiplier = m_DefaultShadowDistance;

    protected override void OnLevel()
    {
        if (ScaleChanged())
            Drawn.MaxShadowDistanceMultiplier = Scale;
    }
}

/// <summary>
/// Size of the shadow map as a share: a Scale of 0.5 asks for a multiplier of 0.5. Here too the
/// property clamps to 0 to 1.
/// </summary>
public class DynamicShadowmapResolution : DynamicPerformanceScaler
{
    float m_DefaultShadowmapResolution;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicShadowmapResolution;
    protected override void OnEnabled() => m_DefaultShadowmapResolution = Drawn.MainLightShadowmapResolutionMultiplier;
    protected override void OnDisabled() => Drawn.MainLightShadowmapResolutionMultiplier = m_DefaultShadowmapResolution;

    protected override void OnLevel()
    {
        if (ScaleChanged())
            Drawn.MainLightShadowmapResolutionMultiplier = Scale;
    }
}

/// <summary>Soft edges of shadows, and in the end the shadows.</summary>
public class DynamicShadowQuality : DynamicPerformanceScaler
{
    const int Steps = 3;

    int m_DefaultShadowQualityBias;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicShadowQuality;
    protected override void OnEnabled() => m_DefaultShadowQualityBias = Drawn.ShadowQualityBias;
    protected override void OnDisabled() => Drawn.ShadowQualityBias = m_DefaultShadowQualityBias;

    protected override void OnLevel()
    {
        // Counts upwards as quality falls: Scale 1 gives 0, 0.5 gives 1.5 and so 1, and 0 gives 3.
        if (ScaleChanged())
            Drawn.ShadowQualityBias = (int)(Steps - Scale * Steps);
    }
}

/// <summary>Glass, glow and shine.</summary>
public class DynamicTransparency : DynamicPerformanceScaler
{
    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicTransparency;
    /// <summary>
    /// Nothing is remembered here: switched off, transparent objects are drawn again whatever was
    /// set before.
    /// </summary>
    protected override void OnDisabled() => Drawn.SkipTransparentObjects = false;

    protected override void OnLevel()
    {
        if (ScaleChanged())
            Drawn.SkipTransparentObjects = Scale < 1;
    }
}

/// <summary>Pixels.</summary>
public class DynamicResolution : DynamicPerformanceScaler
{
    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicResolution;
    protected override void OnDisabled() => Drawn.RenderScaleMultiplier = 1;

    protected override void OnLevel()
    {
        // Called only to bring Scale up to date. The render scale is written at each step, even if
        // Scale is the same.
        ScaleChanged();
        Drawn.RenderScaleMultiplier = Scale;
    }
}

/// <summary>How far the main camera sees.</summary>
public class DynamicViewDistance : DynamicPerformanceScaler
{
    const float Unknown = -1;

    /// <summary>
    /// Unknown until a main camera has been seen, which may be later than OnEnabled.
    /// </summary>
    float m_DefaultFarClipPlane = Unknown;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicViewDistance;

    protected override void OnEnabled()
    {
        if (Camera.Main is { } camera && camera != null)
            m_DefaultFarClipPlane = camera.Far;
    }

    protected override void OnDisabled()
    {
        // The test for Unknown keeps -1 from reaching the camera when none was ever found.
        if (m_DefaultFarClipPlane != Unknown && Camera.Main is { } camera && camera != null)
            camera.Far = m_DefaultFarClipPlane;
    }

    protected override void OnLevel()
    {
        // Leaves before ScaleChanged, so Scale keeps its old value and a later step with a camera
        // still counts as a change.
        if (Camera.Main is not { } camera || camera == null)
            return;
        // Has to come before the write below, or the lowered distance would be remembered as the
        // one to restore.
        if (m_DefaultFarClipPlane == Unknown)
            m_DefaultFarClipPlane = camera.Far;
        // Scale is the distance itself here, not a share of the remembered one, so the bounds must
        // be given as distances.
        if (ScaleChanged())
            camera.Far = Scale;
    }
}

/// <summary>Frames a second.</summary>
public class DynamicFramerate : DynamicPerformanceScaler
{
    const int Up = 5, Down = 1, QuicklyDown = 5;

    int m_DefaultFPS;

    protected override DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => settings.DynamicFramerate;

    protected override void OnEnabled()
    {
        m_DefaultFPS = Runtime.TargetFrameRate;
        // Level 0 stands for the upper bound, so the rate starts there, whatever it was before;
        // fractions are cut off.
        Runtime.TargetFrameRate = (int)MaxBound;
    }

    protected override void OnDisabled() => Runtime.TargetFrameRate = m_DefaultFPS;
    /// <summary>
    /// PerformanceAction was set earlier in the same Update, so the size of the step fits the
    /// present load. Without an indexer the comparison is false and the small step is taken.
    /// </summary>
    protected override void OnLevelIncrease() => Step(m_Indexer?.PerformanceAction == StateAction.FastDecrease ? -QuicklyDown : -Down);
    protected override void OnLevelDecrease() => Step(Up);

    void Step(int by)
    {
        int wanted = Runtime.TargetFrameRate + by;
        // A step that would leave the bounds is dropped, not shortened: at 32 with a MinBound of
        // 30, a step of -5 leaves 32.
        if (wanted >= MinBound && wanted <= MaxBound)
            Runtime.TargetFrameRate = wanted;
    }
}
