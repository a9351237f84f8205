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

    sealed class Refresher : Behaviour
    {
        float often, left;
        Action refresh;

        public void Begin(float often, Action refresh) => (this.often, this.refresh) = (often, refresh);

        // Also while the game's time stands.
        void Update()
        {
            left -= Time.UnscaledDelta;
            if (left > 0)
                return;
            left = often;
            refresh();
        }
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
