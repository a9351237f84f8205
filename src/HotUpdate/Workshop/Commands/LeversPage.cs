/// <summary>What pictures may save, on whatever is shown.</summary>
public sealed class LeversPage : ToolPage
{
    protected override void Build() => Levers.Add(Panel, UIGMTools.instance.Life);
}
