namespace KivoroFramework;

/// <summary>A panel that belongs to one square.</summary>
public interface ISquareBasePanel : IModulePanel
{
    SquareMdu SquareMdu { get; set; }

    void IModulePanel.SetModule(object module) => SquareMdu = module as SquareMdu;
}

/// <typeparam name="Tk">The node whose screen it is.</typeparam>
public class SquareBasePanel<T, Tk> : UIPanelViewRef<T>, ISquareBasePanel where T : IPrefabRef where Tk : SquareBusinessNode
{
    /// <summary>Known before <see cref="UIBasePanel.SetData"/>.</summary>
    public virtual SquareMdu SquareMdu { get; set; }

    /// <summary>Null, and an error, while another screen is on top.</summary>
    public Tk CurrentNode
    {
        get
        {
            var node = SquareMdu?.BusinessNodeManager?.GetCurrentNode();
            if (node is Tk found)
                return found;
            var sub = (node as SquareBusinessNode)?.SubBusinessNodeManager?.GetCurrentNode();
            if (sub is Tk foundBelow)
                return foundBelow;
            string name = node?.GetType().FullName;
            YLog.Error($"You cant use CurrentBusinessNode when the current node is {name} not a {typeof(Tk).FullName}."
                + $"current node is {name},current sub node is {sub?.GetType().FullName}");
            return null;
        }
    }
}
