using System;

/// <summary>A lighting state that can be put on a scene.</summary>
[Serializable]
public abstract class SearchEffectGroup
{
    public abstract EffectItem GetEffect();

    protected virtual void OnApplyDataChange(DotReferencesComponent groupComponent) { }

    public void ApplyDataChange(DotReferencesComponent groupComponent)
    {
        if (groupComponent == null)
            return;
        var effect = GetEffect();
        foreach (var id in Enum.GetValues<LightID>())
            DotLightController.Update(groupComponent.Lights, id, effect.GetLightById(id), effect.GetLightById(id), 1);
        DotRenderingController.Apply(effect.Rendering, effect.Rendering, 1);
        OnApplyDataChange(groupComponent);
    }
}

[Serializable]
public class DotLevelEffectConfig : SearchEffectGroup
{
    public EffectItem Effect = new();

    public override EffectItem GetEffect() => Effect;
}

/// <summary>Also colours the scene's floor.</summary>
[Serializable]
public class DotTimeEffectConfig : SearchEffectGroup
{
    public TimeEffectComponent Data = new();

    public override EffectItem GetEffect() => Data.Effect;

    protected override void OnApplyDataChange(DotReferencesComponent groupComponent) => groupComponent.RefreshFloor(Data);
}

[Serializable]
public class DotPrefabLevelConfig
{
    public DotLevelEffectConfig LevelAPlus, LevelA, LevelB, LevelC;

    public DotLevelEffectConfig this[KivoroQualityLevel level] => level switch
    {
        KivoroQualityLevel.C => LevelC,
        KivoroQualityLevel.B => LevelB,
        KivoroQualityLevel.A => LevelA,
        _ => LevelAPlus,
    };
}

/// <summary>The groups of a day.</summary>
[Serializable]
public class DotSpaceDataComponent
{
    public DotTimeEffectConfig Monoring, Daylight, Afternoon, Night, POI, Overcast;

    /// <summary>Times before the first are the first, those after the last the last.</summary>
    public DotTimeEffectConfig this[int time] => Math.Clamp(time, 1, 6) switch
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

    public DotSpaceDataComponent this[KivoroQualityLevel level] => level switch
    {
        KivoroQualityLevel.C => LevelC,
        KivoroQualityLevel.B => LevelB,
        KivoroQualityLevel.A => LevelA,
        _ => LevelAPlus,
    };
}
