namespace KivoroGame;

public interface ILudoBasePanel : IModulePanel
{
    LudoMdu LudoMdu { get; set; }

    void IModulePanel.SetModule(object module) => LudoMdu = (LudoMdu)module;
}

/// <summary>A panel that belongs to a node.</summary>
public abstract class LudoBasePanel<TRef, TNode> : UIPanelViewRef<TRef>, ILudoBasePanel where TRef : IPrefabRef where TNode : LudoBaseBusinessNode
{
    public virtual LudoMdu LudoMdu { get; set; }

    /// <summary>Null, with an error, as soon as another node is on top.</summary>
    protected TNode CurrentNode
    {
        get
        {
            var node = LudoMdu?.BusinessNodeManager?.GetCurrentNode();
            if (node is not TNode)
                YLog.Error($"You cant use CurrentBusinessNode when the current node is {node?.GetType().FullName} not a {typeof(TNode).FullName}");
            return node as TNode;
        }
    }
}
