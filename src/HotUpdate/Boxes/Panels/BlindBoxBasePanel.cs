namespace KivoroFramework;

public interface IBlindBoxBasePanel : IModulePanel
{
    BlindBoxMdu BlindBoxMdu { get; set; }

    void IModulePanel.SetModule(object mdu) => BlindBoxMdu = mdu as BlindBoxMdu;
}

/// <summary>A screen of the surprise boxes. It only acts while its own node is the flow's current one.</summary>
public abstract class BlindBoxBasePanel<TRef, TNode> : UIPanelViewRef<TRef>, IBlindBoxBasePanel
    where TRef : IPrefabRef where TNode : BusinessNode<BlindBoxBusinessNodeType>
{
    public BlindBoxMdu BlindBoxMdu { get; set; }

    public TNode CurrentNode
    {
        get
        {
            var top = BlindBoxMdu?.BusinessNodeManager?.GetCurrentNode();
            if (top is TNode node)
                return node;
            YLog.Error($"You cant use CurrentBusinessNode when the current node is {top?.GetType().Name} not a {typeof(TNode).Name}.current node is {top?.GetType().Name}");
            return null;
        }
    }
}
