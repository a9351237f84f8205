/*
 * Finds the effect group for a quality, or for a quality and a time of day, and passes applying
 * and saving on to it. DotPrefabLevelConfig has one group for each quality;
 * DotDovSpaceLevelsConfig has a DotSpaceDataComponent for each, which picks the group by time. The
 * selectors are qualityLevel and, for the latter, PreviewTime. DotDovSpaceLevelsConfig also keeps
 * the scene's references component, so UpdateReferenceComponent belongs before Refresh; without
 * one, a group falls back on the scene it was last bound to.
 */
using System;
using System.Collections.Generic;
using System.Linq;

// Sets of effect groups: for each quality, and for each quality and time of day.

[Serializable]
public class DotPrefabLevelConfig
{
    public DotLevelEffectConfig LevelAPlus, LevelA, LevelB, LevelC;

    [Runtime] public KivoroQualityLevel qualityLevel = KivoroQualityLevel.APlus;

    /// <summary>
    /// A value that is none of the three named ones, even one out of range, gives LevelAPlus. The
    /// result may be null.
    /// </summary>
    public DotLevelEffectConfig this[KivoroQualityLevel level] => level switch
    {
        KivoroQualityLevel.C => LevelC,
        KivoroQualityLevel.B => LevelB,
        KivoroQualityLevel.A => LevelA,
        _ => LevelAPlus,
    };

    public KivoroQualityLevel PreviewQualityLevel
    {
        get => qualityLevel;
        set => qualityLevel = value.AtMostBest();
    }

    /// <summary>
    /// Capped again, because the field is public and can be set without passing through
    /// PreviewQualityLevel.
    /// </summary>
    public KivoroQualityLevel GetQualityLevel() => qualityLevel.AtMostBest();

    public void ApplyDataChange() => this[GetQualityLevel()]?.ApplyDataChange();

    /// <summary>Writes the scene down in the present quality's group, or in all.</summary>
    public void SaveOnEditMode(bool saveAll, out List<DotLevelEffectConfig> saved, OnEditorCallback callback)
    {
        saved = saveAll ? [LevelAPlus, LevelA, LevelB, LevelC] : [this[GetQualityLevel()]];
        // Empty slots go first, since the next line calls each group.
        saved.RemoveAll(g => g == null);
        saved.ForEach(g => g.SaveOnEditMode(callback));
    }
}

/// <summary>The groups of a day.</summary>
[Serializable]
public class DotSpaceDataComponent
{
    /// <summary>
    /// These equal the numbers of WeatherTime, so a time can be cast to int and used as the index.
    /// The switch below repeats them as literals because a case needs a constant.
    /// </summary>
    public static readonly int MorningIndex = 1, DaylightIndex = 2, AfternoonIndex = 3, NightIndex = 4, POIIndex = 5, OvercastIndex = 6;

    public DotTimeEffectConfig Monoring, Daylight, Afternoon, Night, POI, Overcast;

    /// <summary>Times before the first are the first, those after the last the last.</summary>
    public DotTimeEffectConfig this[int time] => Math.Clamp(time, MorningIndex, OvercastIndex) switch
    {
        1 => Monoring,
        2 => Daylight,
        3 => Afternoon,
        4 => Night,
        5 => POI,
        _ => Overcast,
    };
}

[Serializable]
public class DotDovSpaceLevelsConfig
{
    public DotSpaceDataComponent LevelC, LevelB, LevelA, LevelAPlus;

    [Runtime] public KivoroQualityLevel qualityLevel = KivoroQualityLevelExtension.Engines;
    public WeatherTime PreviewTime = WeatherTime.Daylight;

    [Runtime] DotReferencesComponent _dotReferencesComponent;

    public DotSpaceDataComponent this[KivoroQualityLevel level] => level switch
    {
        KivoroQualityLevel.C => LevelC,
        KivoroQualityLevel.B => LevelB,
        KivoroQualityLevel.A => LevelA,
        _ => LevelAPlus,
    };

    public void UpdateReferenceComponent(DotReferencesComponent component) => _dotReferencesComponent = component;

    /// <summary>
    /// A missing quality or time group means that nothing is applied.
    /// </summary>
    public void ApplyDataChangeOnEditor() => this[qualityLevel]?[(int)PreviewTime]?.ApplyDataChange(_dotReferencesComponent);

    public void Refresh(KivoroQualityLevel newLevel)
    {
        qualityLevel = newLevel.AtMostBest();
        ApplyDataChangeOnEditor();
    }

    /// <summary>Writes the scene down in this time's group of the present quality, or of all.</summary>
    public void SaveOnEditMode(bool saveAll, out List<DotTimeEffectConfig> saved, OnEditorCallback callback)
    {
        // Looks on the root objects themselves, not below them, and keeps what it finds for later
        // calls.
        if (_dotReferencesComponent == null)
            _dotReferencesComponent = Scene.Active.Roots.Select(r => r.Get<DotReferencesComponent>()).FirstOrDefault(c => c != null);
        DotSpaceDataComponent[] levels = saveAll ? [LevelAPlus, LevelA, LevelB, LevelC] : [this[qualityLevel]];
        // With saveAll this is up to four groups, all for the same PreviewTime.
        saved = [.. levels.Select(l => l?[(int)PreviewTime]).Where(g => g != null)];
        foreach (var group in saved)
        {
            // Bound first, because the group's SaveOnEditMode returns without writing when it has
            // no scene.
            group.SetReferenceComponent(_dotReferencesComponent);
            group.SaveOnEditMode(callback);
        }
    }
}

static class KivoroQualityLevelExtension
{
    /// <summary>The engine's present quality.</summary>
    public static KivoroQualityLevel Engines => ((KivoroQualityLevel)Script.Benchmark.QualitySettingChanger.CurrentQualityIndex).AtMostBest();

    /// <summary>
    /// Caps at the top end: 5 becomes APlus, which is 3, while 0 stays C. A negative value passes
    /// unchanged and ends up at LevelAPlus in the indexers.
    /// </summary>
    public static KivoroQualityLevel AtMostBest(this KivoroQualityLevel level) => level > KivoroQualityLevel.APlus ? KivoroQualityLevel.APlus : level;
}
