/*
 * Base of what can be lowered in steps: it holds the level, turns it into a Scale between two
 * bounds and tells the indexer how dear the next step is. The constructor fetches settings and
 * indexer from the holder and enrols the scaler. From then on the indexer calls IncreaseLevel and
 * DecreaseLevel, which run the hooks where subclasses do their work. Subclasses call ScaleChanged
 * in OnLevel to work out the new Scale.
 */
using System;
using System.Collections.Generic;

namespace Kivoro.DynamicPerformance;

/// <summary>Something that can be drawn or worked out less well, in steps: 0 is full quality.</summary>
public abstract class DynamicPerformanceScaler : EngineObject
{
    /// <summary>No level is forced.</summary>
    public const int Free = -1;

    /// <summary>What a scaler costs that doesn't relieve what holds up the frames.</summary>
    const int Useless = 6;

    static List<Type> scalers;

    static DynamicPerformanceScaler() => TestReset.Register(static () => scalers = null);

    /// <summary>Types of scalers, as they registered themselves.</summary>
    public static List<Type> Scalers => scalers ??= [];

    protected DynamicPerformanceIndexer m_Indexer;
    protected IDynamicPerformanceSettings m_Settings;
    public DynamicPerformanceScalerSettingsBase m_defaultSetting = new();
    int m_OverrideLevel = Free;

    /// <summary>
    /// Own and OnEnabled run here before the body of a subclass constructor, but after its field
    /// initialisers, so overrides may count only on the latter.
    /// </summary>
    protected DynamicPerformanceScaler()
    {
        if (DynamicPerformanceHolder.Instance is { } manager)
            (m_Settings, m_Indexer) = (manager.Settings, manager.Indexer);
        if (m_Settings.Alive()?.scalerSettings is { } settings)
            m_defaultSetting = Own(settings);
        // Without an indexer the scaler isn't enrolled and OnEnabled doesn't run; OnDestroyed
        // makes the same test, so OnDisabled has no value to put back that wasn't remembered.
        if (m_Indexer == null)
            return;
        m_Indexer.AddScaler(this);
        OnEnabled();
    }

    protected override void OnDestroyed()
    {
        if (m_Indexer == null)
            return;
        // First, because walking the level down still writes values; OnDisabled then has the last
        // word with what it restores.
        m_Indexer.RemoveScaler(this);
        OnDisabled();
    }

    /// <summary>Its record among those of all.</summary>
    protected virtual DynamicPerformanceScalerSettingsBase Own(DynamicPerformanceScalerSettings settings) => m_defaultSetting;

    public override string Name { get => m_defaultSetting.name; set => m_defaultSetting.name = value; }
    public virtual bool Enabled { get => m_defaultSetting.enabled; set => m_defaultSetting.enabled = value; }

    /// <summary>From <see cref="MaxBound"/> at full quality down to <see cref="MinBound"/>.</summary>
    public virtual float Scale { get => m_defaultSetting.scale; set => m_defaultSetting.scale = value; }
    public virtual ScalerVisualImpact VisualImpact { get => m_defaultSetting.visualImpact; set => m_defaultSetting.visualImpact = value; }
    public virtual ScalerTarget Target { get => m_defaultSetting.target; set => m_defaultSetting.target = value; }
    public virtual int MaxLevel { get => m_defaultSetting.maxLevel; set => m_defaultSetting.maxLevel = value; }
    public virtual float MinBound { get => m_defaultSetting.minBound; set => m_defaultSetting.minBound = value; }
    public virtual float MaxBound { get => m_defaultSetting.maxBound; set => m_defaultSetting.maxBound = value; }

    public int CurrentLevel { get; set; }
    public bool IsMaxLevel => CurrentLevel == MaxLevel;
    public bool NotLeveled => CurrentLevel == 0;

    /// <summary>Milliseconds that its last step has added to a frame; below 0 it saved some.</summary>
    public int GpuImpact { get; set; }
    public int CpuImpact { get; set; }

    /// <summary>Somebody wants this level, whatever the load; <see cref="Free"/> for nobody.</summary>
    public int OverrideLevel
    {
        get => m_OverrideLevel;
        set
        {
            // With an indexer the level moves before the setter returns; without one the wish is
            // only stored.
            m_OverrideLevel = value;
            m_Indexer?.UpdateOverrideLevel(this);
        }
    }

    /// <summary>The cheapest is applied first, the dearest taken back first.</summary>
    public int CalculateCost()
    {
        // Level 2 with a visual impact of 1 costs 2 * (1 + 1) = 4. At level 0 it is 0 whatever the
        // impact, so untouched scalers tend to be lowered before others go deeper.
        int cost = CurrentLevel * ((int)VisualImpact + 1);
        ScalerTarget? wanted = DynamicPerformanceHolder.Instance.PerformanceStatus.PerformanceMetrics.PerformanceBottleneck switch
        {
            PerformanceBottleneck.CPU => ScalerTarget.CPU,
            PerformanceBottleneck.GPU => ScalerTarget.GPU,
            PerformanceBottleneck.TargetFrameRate => ScalerTarget.FillRate,
            _ => null,
        };
        // A scaler that misses the bottleneck costs 6 even at level 0, so a fitting one at 4 is
        // applied before it. With no known bottleneck the target doesn't count.
        return wanted is { } target && !Target.HasFlag(target) ? Useless : cost;
    }

    public void IncreaseLevel()
    {
        if (IsMaxLevel)
        {
            Log.Error("Cannot increase scaler level as it is already max.");
            return;
        }
        // The level changes before the hooks run, so they see the new one; the hook for the
        // direction comes before OnLevel.
        CurrentLevel++;
        OnLevelIncrease();
        OnLevel();
    }

    public void DecreaseLevel()
    {
        if (NotLeveled)
        {
            Log.Error("Cannot decrease scaler level as it is already 0.");
            return;
        }
        CurrentLevel--;
        OnLevelDecrease();
        OnLevel();
    }

    /// <summary>Switched on again, it takes up its level.</summary>
    public void Activate()
    {
        OnEnabled();
        if (NotLeveled)
            return;
        // NaN is unequal to every number, so ScaleChanged reports a change even if the level gives
        // the same Scale as before. Otherwise OnLevel would skip writing the effect that
        // Deactivate undid.
        Scale = float.NaN;
        OnLevel();
    }

    public void Deactivate() => OnDisabled();

    public void ApplyDefaultSetting(DynamicPerformanceScalerSettingsBase defaultSetting) => m_defaultSetting = defaultSetting;

    protected bool ScaleChanged()
    {
        float before = Scale;
        // Level 0 gives MaxBound, MaxLevel gives MinBound. With bounds 0.5 and 1 and four levels,
        // level 2 gives 0.5 + 0.5 / 4 * 2 = 0.75.
        Scale = MinBound + (MaxBound - MinBound) / MaxLevel * (MaxLevel - CurrentLevel);
        return Scale != before;
    }

    protected virtual void OnLevelIncrease() { }
    protected virtual void OnLevelDecrease() { }
    protected virtual void OnLevel() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }

    public static void RegisterLoader<T>() where T : DynamicPerformanceScaler
    {
        // A type is listed once, however often it registers.
        if (!Scalers.Contains(typeof(T)))
            Scalers.Add(typeof(T));
    }

    public static void UnRegisterLoader<T>() where T : DynamicPerformanceScaler => Scalers.Remove(typeof(T));
}
