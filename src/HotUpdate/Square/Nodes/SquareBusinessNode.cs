/// <summary>A screen of a square.</summary>
public abstract class SquareBusinessNode : BusinessNode<SquareBusinessNodeType>
{
    /// <summary>For nodes with steps of their own.</summary>
    public SquareBaseBusinessNodeManager SubBusinessNodeManager;

    /// <summary>Null in a flow that belongs to no square.</summary>
    public SquareMdu SquareMdu => (NodeManager as SquareBaseBusinessNodeManager)?.SquareMdu;

    public override void OnResume()
    {
        base.OnResume();
        SkinEntityMgr.Instance.ResetRenderScale();
    }

    public override void OnForeground() { }
    public override void OnBackground() { }
    public override void Update() { }

    /// <summary>A panel that knows the square, and so this node.</summary>
    protected void ShowSquareUI(UIType uiType, params object[] args) => UIManager.Instance.ShowBusinessNodeBindUI(uiType, SquareMdu, args);

    protected void CloseSquareUI(UIType uiType, bool immediately, System.Action callback = null) =>
        UIManager.Instance.CloseUI(uiType, callback, immediately);
}
