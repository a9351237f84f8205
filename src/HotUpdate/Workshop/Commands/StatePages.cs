using System;
using System.Linq;

/// <summary>A text that is written anew while it shows.</summary>
public abstract class ReportPage : ToolPage
{
    const float Often = 0.5f;

    protected abstract string Describe();

    protected override void Build()
    {
        var text = Panel.Text(Describe());
        text.SceneObject.Add<Refresher>().Begin(Often, () => text.Text = Describe());
    }
}

/// <summary>What fills the memory, and what each avatar is doing.</summary>
public sealed class StatePage : ReportPage
{
    protected override string Describe() => UIDebug.Describe();
}

/// <summary>All numbers that depend on the device and the chosen quality.</summary>
public sealed class TuningPage : ReportPage
{
    protected override string Describe() =>
        string.Join('\n', DynamicPerformanceUtility.GetAllConfig().OrderBy(static c => c.Key, StringComparer.Ordinal).Select(static c => $"{c.Key}  {c.Value}"));
}
