using Node = KivoroGame.LudoBusinessNodeType;

namespace KivoroGame;

/// <summary>Only lets in whom the game is offered to.</summary>
public class LudoInitNode : LudoBaseBusinessNode
{
    public override Node NodeType => Node.LudoInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        if (UnityGlobalConfigManager.RumbaloSwitch)
            Push(Node.LudoLoadingNode, null);
    }

    protected override void Show() => Panel(UIType.LudoDefaultFaultPanel);
}
