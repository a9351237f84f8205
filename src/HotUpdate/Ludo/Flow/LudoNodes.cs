using Google.Protobuf;

namespace KivoroGame;

public enum LudoBusinessNodeType
{
    LudoInitNode, LudoLoadingNode, LudoHomeNode, LudoRoomPrepareNode, LudoOrderAnimNode, LudoGameOrderNode, LudoGamePlayingNode, LudoGameSettlementNode, MedRoomPrepareNode,
}

/// <summary>Only the home node stays below others.</summary>
public class LudoNodeConfig(bool isHome) : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => isHome ? NodeStartupMode.SingleInstance : NodeStartupMode.Standard;
    public bool JoinStack => isHome;
}

public class LudoBusinessNodeManager : BusinessNodeManager<LudoBusinessNodeType>
{
    public LudoMdu LudoMdu { get; }

    public LudoBusinessNodeManager(LudoMdu mdu)
    {
        LudoMdu = mdu;
        Add<LudoInitNode>(LudoBusinessNodeType.LudoInitNode);
        Add<LudoLoadingNode>(LudoBusinessNodeType.LudoLoadingNode);
        Add<LudoHomeNode>(LudoBusinessNodeType.LudoHomeNode);
        Add<LudoRoomPrepareNode>(LudoBusinessNodeType.LudoRoomPrepareNode);
        Add<LudoGamePlayingNode>(LudoBusinessNodeType.LudoGamePlayingNode);
        Add<LudoGameSettlementNode>(LudoBusinessNodeType.LudoGameSettlementNode);
        Add<MedRoomPrepareNode>(LudoBusinessNodeType.MedRoomPrepareNode);
    }

    void Add<T>(LudoBusinessNodeType type) where T : LudoBaseBusinessNode => RegisterNode<T>(type, new LudoNodeConfig(type == LudoBusinessNodeType.LudoHomeNode));

    public void Start() => Push(LudoBusinessNodeType.LudoInitNode, null);
}

public abstract class LudoBaseBusinessNode : BusinessNode<LudoBusinessNodeType>
{
    protected const string Message = "Message";

    public LudoMdu LudoMdu => (NodeManager as LudoBusinessNodeManager)?.LudoMdu;

    /// <summary>What the node goes on with; null for nothing.</summary>
    protected object Told => Intent != null && Intent.GetExtra(Message, out var told) ? told : null;

    public override void OnCreate()
    {
        base.OnCreate();
        LogStep("OnCreate");
    }

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        LogStep("OnNewIntent");
    }

    public override void OnResume()
    {
        base.OnResume();
        LogStep("OnResume");
        Show();
    }

    public override void OnForeground() => LogStep("OnForeground");
    public override void OnBackground() => LogStep("OnBackground");

    public override void OnPause()
    {
        base.OnPause();
        LogStep("OnPause");
        Front?.End();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        LogStep("OnDestroy");
    }

    public override void Update() { }

    /// <summary>Whenever it comes to the top; what begins on <see cref="Front"/> ends when another one covers it.</summary>
    protected virtual void Show() { }

    protected void Panel(UIType type, params object[] args) => Front.Pair(() => UIManager.Instance.ShowBusinessNodeBindUI(type, this, args), () => UIManager.Instance.CloseUI(type));

    /// <summary>What the home page shows gives way to another scene, with a camera of its own.</summary>
    protected void HideHome()
    {
        foreach (string place in new[] { "Camera", "LogoRoot" })
            if (Game.LudoWorld.Place(place) is { } hidden)
                Front.Pair(() => hidden.SetActive(false), () => hidden.SetActive(true));
    }

    /// <summary>Goes on with what a message tells.</summary>
    protected void Go(LudoBusinessNodeType type, IMessage told = null) => Push(type, told == null ? null : new BusinessNodeIntent().PutExtra(Message, told));

    void LogStep(string step) => NativeUtil.LogService($"[LudoNode LifeCycle]-[{step}]:{NodeType}");
}

/// <summary>A panel that belongs to a node.</summary>
public abstract class LudoBasePanel<TRef, TNode> : UIPanelViewRef<TRef>, IModulePanel where TRef : IPrefabRef where TNode : LudoBaseBusinessNode
{
    protected TNode CurrentNode { get; private set; }

    void IModulePanel.SetModule(object module)
    {
        if (module is TNode node)
            CurrentNode = node;
    }
}
