using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Kivoro.DynamicPerformance.Data;

namespace Kivoro.DynamicPerformance;

/// <summary>A provider's settings: tuning values, and how scalers are to behave.</summary>
public abstract class IDynamicPerformanceSettings : EngineObject
{
    public bool logging { get; set; } = true;

    /// <summary>The CPU's and GPU's levels are set by the program.</summary>
    public bool automaticPerformanceMode { get; set; } = true;
    public bool enableBoostOnStartup { get; set; } = true;
    public int statsLoggingFrequencyInFrames { get; set; } = 50;
    public DynamicPerformanceIndexerSettings indexerSettings { get; set; }
    public DynamicPerformanceScalerSettings scalerSettings { get; set; }
    public DynamicPerformanceScalerProfile[] m_scalerProfileList = [new()];
    public int defaultScalerProfilerIndex { get; set; }

    public virtual IEnumerable<PerformanceDataBase> TableDatas { get; set; }

    protected IDynamicPerformanceSettings() => OnEnable();

    /// <summary>Takes the first public list of tuning values.</summary>
    protected virtual void OnEnable()
    {
        if (GetType().GetFields(BindingFlags.Public | BindingFlags.Instance).Select(f => f.GetValue(this)).OfType<IEnumerable<PerformanceDataBase>>().FirstOrDefault() is { } table)
            TableDatas = table;
    }

    public string[] GetAvailableScalerProfiles() => Array.ConvertAll(m_scalerProfileList, p => p.Name);

    /// <summary>A profile without a name ends the search, and nothing changes.</summary>
    public void LoadScalerProfile(string scalerProfileName)
    {
        if (string.IsNullOrEmpty(scalerProfileName) || m_scalerProfileList is not { Length: > 0 })
            return;
        foreach (var profile in m_scalerProfileList)
        {
            if (string.IsNullOrEmpty(profile?.Name))
                return;
            if (profile.Name != scalerProfileName)
                continue;
            scalerSettings.ApplySettings(profile);
            break;
        }
        ApplyScalerProfileToAllScalers();
    }

    /// <summary>Each scaler takes the record that is called like it.</summary>
    public bool ApplyScalerProfileToAllScalers()
    {
        if (DynamicPerformanceHolder.Instance?.Indexer is not { } indexer)
            return false;
        var scalers = indexer.All;
        bool any = false;
        foreach (var property in scalers.Count == 0 ? [] : DynamicPerformanceScalerSettings.Records)
            if (scalers.Find(s => s.GetType().FullName.Contains(property.Name)) is { } scaler)
            {
                scaler.m_defaultSetting = (DynamicPerformanceScalerSettingsBase)property.GetValue(scalerSettings);
                any = true;
            }
        return any;
    }
}

/// <summary>Names a provider's settings, and where the build keeps them.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DynamicPerformanceConfigurationDataAttribute(string displayName, string buildSettingsKey) : Attribute
{
    public string displayName { get; } = displayName;
    public string buildSettingsKey { get; } = buildSettingsKey;
}
