using HotUpdate.Application.Module.Floating.MVC.Model;

public enum FloatingBusinessNodeType
{
    InitNode, HomeNode, MatchingNode, RecallMatchingNode, RoomNode, RoomFinishNode, RecoveryNode, RoomStartSubNode, VoiceChatRoomSubNode, TextChatRoomSubNode,
}

/// <summary>Only the start page waits below the others.</summary>
sealed class FloatingNodeConfig(bool isHome = false) : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => isHome ? NodeStartupMode.SingleInstance : NodeStartupMode.Standard;
    public bool JoinStack => isHome;
}

public abstract class FloatingBaseBusinessNodeManager(FloatingMdu mdu) : BusinessNodeManager<FloatingBusinessNodeType>
{
    public FloatingMdu FloatingMdu => mdu;

    public abstract void Start();
}

/// <summary>The page's screens: loading, start, search, meeting, farewell.</summary>
public class FloatingBusinessNodeManager : FloatingBaseBusinessNodeManager
{
    public FloatingBusinessNodeManager(FloatingMdu mdu) : base(mdu)
    {
        RegisterNode<FloatingInitNode>(FloatingBusinessNodeType.InitNode, new FloatingNodeConfig());
        RegisterNode<FloatingHomeNode>(FloatingBusinessNodeType.HomeNode, new FloatingNodeConfig(isHome: true));
        RegisterNode<FloatingMatchingNode>(FloatingBusinessNodeType.MatchingNode, new FloatingNodeConfig());
        RegisterNode<FloatingRoomNode>(FloatingBusinessNodeType.RoomNode, new FloatingNodeConfig());
        RegisterNode<FloatingRoomFinishNode>(FloatingBusinessNodeType.RoomFinishNode, new FloatingNodeConfig());
    }

    public override void Start() => Push(FloatingBusinessNodeType.InitNode, null);

    /// <summary>The page closes: whoever waits or talks on the other side hears of it.</summary>
    public override void Clear()
    {
        if (GetCurrentNode() is FloatingRoomNode or FloatingMatchingNode)
            FloatingMdu.FloatingNet.InterruptFloating(new(), FloatingMdu.Model.CurrentFloatingStateInfo?.FloatingId ?? "");
        base.Clear();
    }
}

/// <summary>What happens within a meeting.</summary>
public class FloatingRoomBusinessNodeManager : FloatingBaseBusinessNodeManager
{
    public FloatingRoomBusinessNodeManager(FloatingMdu mdu, FloatingRoomNode parent) : base(mdu)
    {
        ParentNode = parent;
        RegisterNode<FloatingRoomStartSubNode>(FloatingBusinessNodeType.RoomStartSubNode, new FloatingNodeConfig());
        RegisterNode<FloatingTextChatRoomSubNode>(FloatingBusinessNodeType.TextChatRoomSubNode, new FloatingNodeConfig());
        RegisterNode<FloatingVoiceChatRoomSubNode>(FloatingBusinessNodeType.VoiceChatRoomSubNode, new FloatingNodeConfig());
    }

    public FloatingRoomNode ParentNode { get; }

    public override void Start() => Push(FloatingBusinessNodeType.RoomStartSubNode, null);
}

public abstract class FloatingBaseBusinessNode : BusinessNode<FloatingBusinessNodeType>
{
    /// <summary>While it is the screen that shows.</summary>
    protected Lifetime Front { get; private set; } = new();

    public FloatingBaseBusinessNodeManager SubBusinessNodeManager { get; protected set; }

    public FloatingMdu FloatingMdu => ((FloatingBaseBusinessNodeManager)NodeManager).FloatingMdu;
    protected FloatingModel Model => FloatingMdu.Model;
    protected FloatingCtrlGroup Ctrls => FloatingMdu.FloatingCtrlGroup;
    protected FloatingNet Net => FloatingMdu.FloatingNet;
    protected FloatingBoatMgr Boats => FloatingMdu.FloatingBoatMgr;

    public override void OnResume()
    {
        base.OnResume();
        Front = Life.Part();
        SkinEntityMgr.Instance.ResetRenderScale();
    }

    public override void OnPause()
    {
        base.OnPause();
        Front.End();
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

    /// <summary>Leads on, unless something else has done so already.</summary>
    protected void Go(FloatingBusinessNodeType type, BusinessNodeIntent intent = null)
    {
        if (IsNodeActive())
            Push(type, intent);
    }
}

public abstract class FloatingBaseBusinessSubNode : FloatingBaseBusinessNode
{
    public FloatingRoomNode ParentNode => ((FloatingRoomBusinessNodeManager)NodeManager).ParentNode;
}
