/*
 * Holds the settings that tell scalers how to behave: one record per scaler, gathered in
 * DynamicPerformanceScalerSettings, plus the delays of the indexer. The record properties have no
 * setters, so a record stays the same object as long as its owner lives, and a scaler can hold on
 * to it. A profile is the same set of records under a name. Loading one ends in ApplySettings,
 * which walks the reflected list Records and lets Take copy values from the profile's record into
 * the live one. IDynamicPerformanceSettings uses the same list to match property names with scaler
 * types.
 */
using System;
using System.Reflection;

namespace Kivoro.DynamicPerformance;

public enum ScalerVisualImpact { Low, Medium, High }

/// <summary>What a scaler relieves.</summary>
[Flags]
public enum ScalerTarget { CPU = 1, GPU = 2, FillRate = 4 }

[Serializable]
public class DynamicPerformanceIndexerSettings
{
    public const string m_FeatureName = "Indexer";

    public bool Active { get; set; } = true;

    /// <summary>Seconds.</summary>
    public float thermalActionDelay { get; set; } = 10;
    public float performanceActionDelay { get; set; } = 4;
}

/// <summary>How one scaler behaves: a range in steps, and what it costs.</summary>
[Serializable]
public class DynamicPerformanceScalerSettingsBase
{
    /// <summary>
    /// Stays as it is when a profile is applied. A property added to this class has to be copied in
    /// Take as well, or profiles won't carry it.
    /// </summary>
    public string name { get; set; } = "Base Scaler";
    public bool enabled { get; set; }
    public float scale { get; set; } = -1;
    public ScalerVisualImpact visualImpact { get; set; }
    public ScalerTarget target { get; set; } = ScalerTarget.CPU;
    public int maxLevel { get; set; } = 1;
    public float minBound { get; set; } = -1;
    public float maxBound { get; set; } = -1;

    /// <summary>
    /// Leaves enabled at false, so the records of new settings or of a new profile are switched off
    /// until someone sets it. Scale becomes 1 instead of the -1 of a bare record.
    /// </summary>
    internal static DynamicPerformanceScalerSettingsBase Of(string name, ScalerVisualImpact impact, ScalerTarget target, int maxLevel, float minBound, float maxBound) =>
        new() { name = name, scale = 1, visualImpact = impact, target = target, maxLevel = maxLevel, minBound = minBound, maxBound = maxBound };

    /// <summary>All but the name.</summary>
    internal void Take(DynamicPerformanceScalerSettingsBase other)
    {
        (enabled, scale, visualImpact, target) = (other.enabled, other.scale, other.visualImpact, other.target);
        (minBound, maxBound, maxLevel) = (other.minBound, other.maxBound, other.maxLevel);
    }
}

/// <summary>One record for every scaler.</summary>
[Serializable]
public class DynamicPerformanceScalerSettings
{
    const ScalerTarget Cpu = ScalerTarget.CPU, Gpu = ScalerTarget.GPU, Fill = ScalerTarget.FillRate;

    /// <summary>
    /// Found once by reflection, so a new public property of the record type joins in without
    /// further code. The profile's Name is a string and is not among them. DynamicShadowCascades
    /// is, so that record is visited twice, the second time with the same values.
    /// </summary>
    internal static readonly PropertyInfo[] Records = Array.FindAll(
        typeof(DynamicPerformanceScalerSettings).GetProperties(),
        static p => p.PropertyType == typeof(DynamicPerformanceScalerSettingsBase));

    /// <summary>
    /// The last three numbers are maxLevel, minBound and maxBound: 45 levels between 15 and 60,
    /// which is 1 per level if split evenly.
    /// </summary>
    public DynamicPerformanceScalerSettingsBase DynamicFramerate { get; } = Of("Framerate", ScalerVisualImpact.High, Cpu | Gpu | Fill, 45, 15, 60);
    public DynamicPerformanceScalerSettingsBase DynamicResolution { get; } = Of("Resolution", ScalerVisualImpact.Low, Gpu | Fill, 9, .5f, 1);
    public DynamicPerformanceScalerSettingsBase DynamicBatching { get; } = Of("Batching", ScalerVisualImpact.Medium, Cpu, 1, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicLOD { get; } = Of("LOD", ScalerVisualImpact.High, Gpu, 3, .4f, 1);
    public DynamicPerformanceScalerSettingsBase DynamicLut { get; } = Of("Lut", ScalerVisualImpact.Medium, Cpu | Gpu, 1, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicMSAA { get; } = Of("MSAA", ScalerVisualImpact.Medium, Gpu | Fill, 2, 0, 1);

    /// <summary>
    /// Hands out the same object as DynamicShadowCascade, so a change through either name shows in
    /// both.
    /// </summary>
    [Obsolete("It is called DynamicShadowCascade.")]
    public DynamicPerformanceScalerSettingsBase DynamicShadowCascades => DynamicShadowCascade;
    public DynamicPerformanceScalerSettingsBase DynamicShadowCascade { get; } = Of("Shadow Cascade", ScalerVisualImpact.Medium, Cpu | Gpu, 2, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicShadowDistance { get; } = Of("Shadow Distance", ScalerVisualImpact.Low, Gpu, 3, .15f, 1);
    public DynamicPerformanceScalerSettingsBase DynamicShadowmapResolution { get; } = Of("Shadowmap Resolution", ScalerVisualImpact.Low, Gpu, 3, .15f, 1);
    public DynamicPerformanceScalerSettingsBase DynamicShadowQuality { get; } = Of("Shadow Quality", ScalerVisualImpact.High, Cpu | Gpu, 3, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicSorting { get; } = Of("Sorting", ScalerVisualImpact.Medium, Cpu, 1, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicTransparency { get; } = Of("Transparency", ScalerVisualImpact.High, Gpu, 1, 0, 1);
    public DynamicPerformanceScalerSettingsBase DynamicViewDistance { get; } = Of("View Distance", ScalerVisualImpact.High, Gpu, 40, 50, 1000);

    /// <summary>
    /// Hides the record's own Of to put the prefix in one place: "LOD" becomes "Dynamic LOD".
    /// </summary>
    static DynamicPerformanceScalerSettingsBase Of(string name, ScalerVisualImpact impact, ScalerTarget target, int levels, float min, float max) =>
        DynamicPerformanceScalerSettingsBase.Of("Dynamic " + name, impact, target, levels, min, max);

    /// <summary>Into the records that are there: whoever shares one sees the change.</summary>
    public void ApplySettings(DynamicPerformanceScalerSettings settings)
    {
        // Without settings to copy from, the present values stay.
        if (settings == null)
            return;
        // Copies values rather than swapping objects, because scalers keep a reference to these
        // records in m_defaultSetting.
        foreach (var record in Records)
            ((DynamicPerformanceScalerSettingsBase)record.GetValue(this)).Take((DynamicPerformanceScalerSettingsBase)record.GetValue(settings));
    }
}

/// <summary>
/// Being derived from the settings, a profile can be passed to ApplySettings directly, and Records
/// reads its properties too.
/// </summary>
[Serializable]
public class DynamicPerformanceScalerProfile : DynamicPerformanceScalerSettings
{
    /// <summary>
    /// LoadScalerProfile compares this exactly and takes the first match, so a second profile with
    /// the same name is not reached.
    /// </summary>
    public string Name { get; set; } = "Default Scaler Profile";
}
