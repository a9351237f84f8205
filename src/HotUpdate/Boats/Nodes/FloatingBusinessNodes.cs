/*
 * Holds what the nodes of the floating world share: their kinds, short ways to the module's
 * services, and helpers for panels and for moving on. Nodes reach everything through their
 * NodeManager, and sub nodes find the room they belong to through it as well. What is opened with
 * ShowBindUI is closed again when Front ends.
 */
using HotUpdate.Application.Module.Floating.MVC.Model;

public enum FloatingBusinessNodeType
{
    InitNode, HomeNode, MatchingNode, RecallMatchingNode, RoomNode, RoomFinishNode, RecoveryNode, RoomStartSubNode, VoiceChatRoomSubNode, TextChatRoomSubNode,
}

public abstract class FloatingBaseBusinessNode : BusinessNode<FloatingBusinessNodeType>
{
    public FloatingBaseBusinessSubNodeManager SubBusinessNodeManager { get; protected set; }

    /// <summary>
    /// The manager has to be a FloatingBaseBusinessNodeManager, or the cast throws. The properties
    /// below all depend on it, so none works before NodeManager is set.
    /// </summary>
    public FloatingMdu FloatingMdu => ((FloatingBaseBusinessNodeManager)NodeManager).FloatingMdu;
    protected FloatingModel Model => FloatingMdu.Model;
    protected FloatingCtrlGroup Ctrls => FloatingMdu.FloatingCtrlGroup;
    protected FloatingNet Net => FloatingMdu.FloatingNet;
    protected FloatingBoatMgr Boats => FloatingMdu.FloatingBoatMgr;

    /// <summary>What is on tonight; null when there is nothing.</summary>
    protected string Campaign => Model.FloatingEnvironmentInfo?.FloatingCampaignInfo?.CampaignId;

    public override void OnResume()
    {
        base.OnResume();
        SkinEntityMgr.Instance.ResetRenderScale();
    }

    public override void OnForeground() { }
    public override void OnBackground() { }
    public override void Update() { }

    /// <summary>Its panel, as long as it is in front.</summary>
    protected void ShowBindUI(UIType type, params object[] args)
    {
        UIManager.Instance.ShowBusinessNodeBindUI(type, FloatingMdu, args);
        Front.OnEnd(() => UIManager.Instance.CloseUI(type));
    }

    /// <summary>What the seagull has called out about. Nothing when the server didn't say more.</summary>
    protected void ShowFloatingActivityDesDialog(bool showTxtClosingPrompt)
    {
        if (Campaign != null && Model.FloatingActivityDesDialogMsg is { } about)
            UIManager.Instance.ShowUI(UIType.FloatingActivityDesDialog, new FloatingActivityDesDialog.DialogFloatingActivityParam
            {
                Msg = about, CampaignId = Campaign, ShowTxtClosingPrompt = showTxtClosingPrompt,
            });
    }

    /// <summary>Leads on, unless something else has done so already.</summary>
    protected void Go(FloatingBusinessNodeType type, BusinessNodeIntent intent = null)
    {
        // Answers and messages may arrive after another one has already led on; without this check
        // a late one would push a second node.
        if (IsNodeActive())
            Push(type, intent);
    }
}

public abstract class FloatingBaseBusinessSubNode : FloatingBaseBusinessNode
{
    /// <summary>
    /// Null when the parent is another kind of node. As FloatingMdu casts the same NodeManager, a
    /// sub node's manager has to satisfy both casts.
    /// </summary>
    public FloatingRoomNode ParentNode => ((FloatingBaseBusinessSubNodeManager)NodeManager).ParentNode as FloatingRoomNode;
}
