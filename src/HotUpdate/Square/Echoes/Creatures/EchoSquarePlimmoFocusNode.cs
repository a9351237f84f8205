/// <summary>Near the creature that came with the echoes.</summary>
public class EchoSquarePlimmoFocusNode : SquareFocusNode<SquarePlimmoInfo>
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.EchoSquarePlimmoFocusNode;
    protected override UIType Panel => UIType.EchoSquarePlimmoFocusPanel;
    protected override SquareBusinessNodeType Home => SquareBusinessNodeType.EchoSquareWaitInputNode;

    public SquarePlimmoInfo CurPlimmoInfo => MDataInfo;

    /// <summary>
    /// Creature and gesture travel together in one extra of the intent. Without an intent or
    /// without that extra both are default.
    /// </summary>
    protected override (SquarePlimmoInfo, GestureType) Read(BusinessNodeIntent intent) =>
        intent?.GetExtraWithDefault<EchoSquarePlimmoFocusNodeCreateData>(CacheKeys.EchoSquarePlimmoInfo, null) is { } data
            ? (data.SquarePlimmoInfo, data.GestureType) : default;

    protected override bool GoNear(ISquareItemBase item, GestureType gesture) => EchoFocus.TryPush(SquareMdu.BusinessNodeManager, item, gesture);

    /// <summary>
    /// Does nothing without an agent, or when its view is of another kind.
    /// </summary>
    protected override void ShowBubble(bool isShown) => (Agent?.View as SquarePlimmoView)?.SetBubbleActive(isShown);

    public override void OnResume()
    {
        base.OnResume();
        // The card opens by itself only when the square was entered with the user's own id and the
        // creature has an agent.
        if (Agent != null && DataManager.IsMe(SquareMdu.Model.EnterEchoSquareParameters?.UserId))
            ShowSquareUI(UIType.EchoSquarePlimmoDetailPanel, CurPlimmoInfo);
    }

    public override void OnPause()
    {
        // Both are closed whether or not they were opened from here: the card can come from
        // OnResume or from a click in EchoPlimmoDetailItem.
        CloseSquareUI(UIType.EchoSquareDetailPanel, true);
        CloseSquareUI(UIType.EchoSquarePlimmoDetailPanel, true);
        base.OnPause();
    }

    public void PopToEchoSquareWaitInputNode() => PopToMapSquareWaitInputNode();

    public void ShowEchoSquareDetailPanel() => EchoSquareDetail.Show(SquareMdu);
}
