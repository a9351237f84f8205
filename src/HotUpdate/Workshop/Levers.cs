using System;
using System.Collections.Generic;
using System.Linq;
using Kivoro.DynamicPerformance;

/// <summary>
/// Everything that a picture may save, with a slider each and what it is worth. "By load" lets the program itself choose among them.
/// They are there for a look: the program's own quality has levels.
/// </summary>
public sealed class Levers
{
    const int Pictures = 10;
    const double Milliseconds = 1000;

    /// <summary>The frame rate has a slider of its own, and the engine's one shadow map has no cascades.</summary>
    static readonly Type[] elsewhere = [typeof(DynamicFramerate), typeof(DynamicShadowCascade)];

    sealed class Settings : IDynamicPerformanceSettings;

    readonly List<DynamicPerformanceScaler> scalers = [];
    readonly IDynamicPerformanceSettings settings = new Settings { indexerSettings = new() { Active = false }, scalerSettings = new() };

    Levers(Lifetime life)
    {
        var manager = (DynamicPerformanceManager)DynamicPerformanceUtility.DynamicPerformance;
        manager.Settings = settings;
        var indexer = manager.Indexer = new(settings);
        foreach (var type in DynamicPerformanceScaler.Scalers.Except(elsewhere))
        {
            var scaler = (DynamicPerformanceScaler)Activator.CreateInstance(type);
            scaler.Enabled = true;
            scalers.Add(scaler);
        }
        life.EachFrame(indexer.Update);
        life.OnEnd(() =>
        {
            scalers.ForEach(EngineObject.DestroyNow);
            (manager.Settings, manager.Indexer) = (null, null);
        });
    }

    /// <summary>They go with whoever shows them.</summary>
    public static void Add(ToolPanel panel, Lifetime life)
    {
        var levers = new Levers(life);
        var lines = new Dictionary<DynamicPerformanceScaler, Label>();
        panel.Toggle("By load", false, levers.Steer);
        panel.Button("Measure", () => life.Run(levers.Measure(lines)));
        foreach (var scaler in levers.scalers)
        {
            panel.Slider(scaler.Name, 0, scaler.MaxLevel, 0, level => scaler.OverrideLevel = (int)MathF.Round(level));
            lines[scaler] = panel.Text("");
        }
        DynamicPerformanceProfilerStats.Flushed += Tell;
        life.OnEnd(() => DynamicPerformanceProfilerStats.Flushed -= Tell);

        // Where the program itself chooses, the sliders stay as they were.
        void Tell(IReadOnlyCollection<DynamicPerformanceProfilerStats.ScalerInfo> all)
        {
            foreach (var scaler in levers.scalers)
                if (all.FirstOrDefault(one => one.scalerName == scaler.Name) is { scalerName: not null } now)
                    lines[scaler].Text = now.applied ? $"{now.currentLevel} of {now.maxLevel} steps down" : "Whole";
        }
    }

    void Steer(bool isOn)
    {
        settings.indexerSettings.Active = isOn;
        foreach (var scaler in scalers)
            scaler.OverrideLevel = isOn ? DynamicPerformanceScaler.Free : scaler.CurrentLevel;
    }

    /// <summary>Each by itself, as far as it goes.</summary>
    System.Collections.IEnumerator Measure(Dictionary<DynamicPerformanceScaler, Label> lines)
    {
        foreach (var scaler in scalers)
        {
            int before = scaler.CurrentLevel;
            scaler.OverrideLevel = 0;
            double full = Drawing.Measure(Pictures) * Milliseconds;
            scaler.OverrideLevel = scaler.MaxLevel;
            double least = Drawing.Measure(Pictures) * Milliseconds;
            scaler.OverrideLevel = before;
            lines[scaler].Text = FormattableString.Invariant($"{full:0.0} ms a picture, {least:0.0} with the least of it");
            Log.Info($"{scaler.Name}: {lines[scaler].Text}");
            yield return null;
        }
    }
}
