/// <summary>
/// Maps node types to screens and their configs, on two levels. FloatingBusinessNodeManager runs
/// the page itself and opens with InitNode; FloatingRoomBusinessNodeManager runs inside a room,
/// which makes a new one on each resume and clears it on pause. In both, the constructor registers
/// the nodes and Start pushes the first, so Start has to follow construction.
/// </summary>
public abstract class FloatingBaseBusinessNodeManager(FloatingMdu mdu) : BusinessNodeManager<FloatingBusinessNodeType>
{
    public FloatingMdu FloatingMdu => mdu;

    /// <summary>
    /// Apart from the constructor, so that a room can store the manager in SubBusinessNodeManager
    /// before the first sub node is pushed.
    /// </summary>
    public abstract void Start();
}

/// <summary>The page's screens: loading, start, search, meeting, farewell.</summary>
public class FloatingBusinessNodeManager : FloatingBaseBusinessNodeManager
{
    public FloatingBusinessNodeManager(FloatingMdu mdu) : base(mdu)
    {
        RegisterNode<FloatingInitNode>(FloatingBusinessNodeType.InitNode, new FloatingInitNodeConfig());
        RegisterNode<FloatingHomeNode>(FloatingBusinessNodeType.HomeNode, new FloatingHomeNodeConfig());
        RegisterNode<FloatingMatchingNode>(FloatingBusinessNodeType.MatchingNode, new FloatingMatchingNodeConfig());
        RegisterNode<FloatingRoomNode>(FloatingBusinessNodeType.RoomNode, new FloatingRoomNodeConfig());
        RegisterNode<FloatingRoomFinishNode>(FloatingBusinessNodeType.RoomFinishNode, new FloatingRoomFinishNodeConfig());
        RegisterNode<FloatingRecoveryNode>(FloatingBusinessNodeType.RecoveryNode, new FloatingRecoveryNodeConfig());
        RegisterNode<FloatingRecallMatchingNode>(FloatingBusinessNodeType.RecallMatchingNode, new FloatingRecallMatchingNodeConfig());
    }

    public override void Start() => Push(FloatingBusinessNodeType.InitNode, null);

    /// <summary>The page closes: whoever waits or talks on the other side hears of it.</summary>
    public override void Clear()
    {
        // Asked before base.Clear, while the current node is still known. The request gets a fresh
        // lifetime, since one that belonged to a node would end with it.
        if (GetCurrentNode() is FloatingRoomNode or FloatingBaseMatchingNode)
            FloatingMdu.FloatingNet.InterruptFloating(new(), FloatingMdu.Model.CurrentFloatingStateInfo?.FloatingId ?? "");
        base.Clear();
    }
}

/// <summary>What happens within one of the screens.</summary>
public abstract class FloatingBaseBusinessSubNodeManager(FloatingMdu mdu, FloatingBaseBusinessNode parent) : FloatingBaseBusinessNodeManager(mdu)
{
    public FloatingBaseBusinessNode ParentNode => parent;
}

/// <summary>Within a meeting: the other boat's coming, then the talk.</summary>
public class FloatingRoomBusinessNodeManager : FloatingBaseBusinessSubNodeManager
{
    public FloatingRoomBusinessNodeManager(FloatingMdu mdu, FloatingBaseBusinessNode parent) : base(mdu, parent)
    {
        // While this one is current, the room's RefreshFloatingState stores a new state but
        // doesn't raise OnRefreshFloatingState.
        RegisterNode<FloatingRoomStartSubNode>(FloatingBusinessNodeType.RoomStartSubNode, new FloatingRoomStartSubNodeConfig());
        RegisterNode<FloatingVoiceChatRoomSubNode>(FloatingBusinessNodeType.VoiceChatRoomSubNode, new FloatingVoiceChatRoomSubNodeConfig());
        RegisterNode<FloatingTextChatRoomSubNode>(FloatingBusinessNodeType.TextChatRoomSubNode, new FloatingTextChatRoomSubNodeConfig());
    }

    public override void Start() => Push(FloatingBusinessNodeType.RoomStartSubNode, null);
}
