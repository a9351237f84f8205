using System.ComponentModel;

/// <summary>The whole visit, from the first series to the album. What is won here is nobody's.</summary>
[Description("Surprise boxes with made-up prizes")]
public class sc_test_blindbox : Bench
{
    public BlindBoxMdu Mdu = new();

    public override bool IsSettled => Mdu.BusinessNodeManager?.GetCurrentNode() is BlindBoxMainNode;

    protected override void Build()
    {
        Mdu.Init();
        this.Life.OnEnd(Mdu.Dispose);
        if (Mdu.BusinessNodeManager.GetCurrentNode() is BlindBoxLoadingNode loading)
            _ = loading.Test();
    }
}
