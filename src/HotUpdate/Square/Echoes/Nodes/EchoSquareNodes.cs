/*
 * Builds the page of a post and its answers as a stack of nodes. EchoSquareBusinessNodeManager
 * registers them, and Start pushes the init node, which at once pushes the waiting one.
 * EchoFocus.TryPush leads to a post or a creature, with its data packed into an intent, and the
 * quit node pops the module.
 */
using static KivoroFramework.NodeStartupMode;
using Node = SquareBusinessNodeType;

public class EchoSquareInitNodeConfig() : SquareNodeConfig(Standard, false);
public class EchoSquareWaitInputNodeConfig() : SquareNodeConfig(SingleInstance, true);
public class EchoSquareFocusNodeConfig() : SquareNodeConfig(SingleTop, true);
public class EchoSquarePlimmoFocusConfig() : SquareNodeConfig(SingleTop, true);
public class EchoSquareQuitNodeConfig() : SquareNodeConfig(Standard, false);

/// <summary>A post among those who answered it.</summary>
public class EchoSquareBusinessNodeManager : SquareBaseBusinessNodeManager
{
    public EchoSquareBusinessNodeManager(SquareMdu mdu) : base(mdu)
    {
        // Each type goes in under the key with which it is pushed later, so a new node needs its
        // line here before anybody pushes it.
        RegisterNode<EchoSquareInitNode>(Node.EchoSquareInitNode, new EchoSquareInitNodeConfig());
        RegisterNode<EchoSquareWaitInputNode>(Node.EchoSquareWaitInputNode, new EchoSquareWaitInputNodeConfig());
        RegisterNode<EchoSquareFocusNode>(Node.EchoSquareFocusNode, new EchoSquareFocusNodeConfig());
        RegisterNode<EchoSquarePlimmoFocusNode>(Node.EchoSquarePlimmoFocusNode, new EchoSquarePlimmoFocusConfig());
        RegisterNode<EchoSquareQuitNode>(Node.EchoSquareQuitNode, new EchoSquareQuitNodeConfig());
    }

    public override void Start() => Push(Node.EchoSquareInitNode, null);
}

/// <summary>Goes on at once.</summary>
public class EchoSquareInitNode : SquareBusinessNode
{
    public override Node NodeType => Node.EchoSquareInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // Pushed from OnCreate, so Start alone is enough to reach the waiting node.
        Push(Node.EchoSquareWaitInputNode, null);
    }
}

/// <summary>Leaves the page.</summary>
public class EchoSquareQuitNode : SquareBusinessNode
{
    public const string IsImmediately = "IsImmediately";

    public override Node NodeType => Node.EchoSquareQuitNode;

    public override void OnResume()
    {
        base.OnResume();
        // Set before the module is popped, so that a back press on the way out is swallowed and
        // doesn't start another leave.
        Front.Back(OnHandleBack);
        NAModuleMgr.Instance.PopModule(null);
    }

    public override void OnPause()
    {
        base.OnPause();
    }

    /// <summary>It is leaving already.</summary>
    static bool OnHandleBack() => true;
}

/// <summary>
/// Travels under CacheKeys.EchoSquareShowOffInfo; EchoSquareFocusNode.Read asks for this very type
/// under that key.
/// </summary>
public class EchoSquareFocusNodeCreateData
{
    public EchoSquareShowOffInfo SquareShowOffInfo;
    public GestureType GestureType;
}

public class EchoSquarePlimmoFocusNodeCreateData
{
    public SquarePlimmoInfo SquarePlimmoInfo;
    public GestureType GestureType;
}

public static class EchoFocus
{
    /// <summary>False for what nobody looks at from near.</summary>
    public static bool TryPush(BusinessNodeManager<Node> nodes, ISquareItemBase item, GestureType gesture)
    {
        // The runtime type decides, and node, key and data class have to be changed together in
        // each branch. Null matches neither branch and gives false.
        if (item is EchoSquareShowOffInfo post)
            nodes.Push(Node.EchoSquareFocusNode, new BusinessNodeIntent().PutExtra(CacheKeys.EchoSquareShowOffInfo,
                new EchoSquareFocusNodeCreateData { SquareShowOffInfo = post, GestureType = gesture }));
        else if (item is SquarePlimmoInfo creature)
            nodes.Push(Node.EchoSquarePlimmoFocusNode, new BusinessNodeIntent().PutExtra(CacheKeys.EchoSquarePlimmoInfo,
                new EchoSquarePlimmoFocusNodeCreateData { SquarePlimmoInfo = creature, GestureType = gesture }));
        else
            return false;
        // True says that a push was asked for, not that the camera has arrived.
        return true;
    }
}
