/*
 * Sets up the board game's flow as a stack of nodes and gives those nodes a shared base.
 * LudoBusinessNodeManager holds the LudoMdu, ties each enum value to a node class and a config,
 * and Start pushes the first node. A node reaches the module through its manager; on resume the
 * base calls Show, where subclasses begin things on Front together with how they end. ResultIntent
 * packs a finished round for the settlement node.
 */
using System.Collections.Generic;
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Liveroom.Protobuf.IMRoomGameUserBan;
using Kivoro.Ludogame.Protobuf.GamePanoramic;
using Kivoro.Ludogame.Protobuf.GameRoundResult;

namespace KivoroGame;

/// <summary>
/// The key a node is registered and pushed under; a node class returns its own value as NodeType,
/// and the log lines print its name.
/// </summary>
public enum LudoBusinessNodeType
{
    LudoInitNode, LudoLoadingNode, LudoHomeNode, LudoRoomPrepareNode, LudoOrderAnimNode, LudoGameOrderNode, LudoGamePlayingNode, LudoGameSettlementNode, MedRoomPrepareNode,
}

public class LudoBusinessNodeManager : BusinessNodeManager<LudoBusinessNodeType>
{
    public LudoMdu LudoMdu { get; }

    /// <summary>
    /// Each value of LudoBusinessNodeType is registered here once. A new value needs its line here
    /// too, with a config that decides whether the node joins the stack.
    /// </summary>
    public LudoBusinessNodeManager(LudoMdu mdu)
    {
        LudoMdu = mdu;
        RegisterNode<LudoInitNode>(LudoBusinessNodeType.LudoInitNode, new LudoInitNodeConfig());
        RegisterNode<LudoLoadingNode>(LudoBusinessNodeType.LudoLoadingNode, new LudoLoadingNodeConfig());
        RegisterNode<LudoHomeNode>(LudoBusinessNodeType.LudoHomeNode, new LudoHomeNodeConfig());
        RegisterNode<LudoRoomPrepareNode>(LudoBusinessNodeType.LudoRoomPrepareNode, new LudoRoomPrepareNodeConfig());
        RegisterNode<LudoOrderAnimNode>(LudoBusinessNodeType.LudoOrderAnimNode, new LudoOrderAnimNodeConfig());
        RegisterNode<LudoGameOrderNode>(LudoBusinessNodeType.LudoGameOrderNode, new LudoGameOrderNodeConfig());
        RegisterNode<LudoGamePlayingNode>(LudoBusinessNodeType.LudoGamePlayingNode, new LudoGamePlayingNodeConfig());
        RegisterNode<LudoGameSettlementNode>(LudoBusinessNodeType.LudoGameSettlementNode, new LudoGameSettlementNodeConfig());
        RegisterNode<MedRoomPrepareNode>(LudoBusinessNodeType.MedRoomPrepareNode, new MedRoomPrepareNodeConfig());
    }

    /// <summary>
    /// The intent is null, so the first node finds nothing through Extra.
    /// </summary>
    public void Start() => Push(LudoBusinessNodeType.LudoInitNode, null);
}

public abstract class LudoBaseBusinessNode : LoggedNode<LudoBusinessNodeType>
{
    string _logHead;

    /// <summary>
    /// Null when the manager is missing or of another kind. Show and the helpers here use it
    /// unchecked, so they need a node that LudoBusinessNodeManager runs.
    /// </summary>
    public LudoMdu LudoMdu => (NodeManager as LudoBusinessNodeManager)?.LudoMdu;

    public string LogHead => _logHead ??= $"<color=#FFEB04FF>[{NodeType}]</color>========>";

    /// <summary>What the node was made with; null for nothing of that kind.</summary>
    protected T Extra<T>(string key) where T : class => Intent != null && Intent.GetExtra(key, out var value) ? value as T : null;

    /// <summary>
    /// Show runs again on each resume, so what it begins has to end through Front, or it would be
    /// there twice.
    /// </summary>
    public override void OnResume()
    {
        base.OnResume();
        Show();
    }

    /// <summary>Whenever it comes to the top; what begins on <see cref="BusinessNode{T}.Front"/> ends when another one covers it.</summary>
    protected virtual void Show() { }

    public void ShowBindUI(UIType uiType, params object[] objs) => UIManager.Instance.ShowBusinessNodeBindUI(uiType, LudoMdu, objs);

    public static void CloseBindUI(UIType uiType, bool immediately = false, System.Action callback = null) => UIManager.Instance.CloseUI(uiType, callback, immediately);

    protected void Panel(UIType type) => Front.Pair(() => ShowBindUI(type), () => CloseBindUI(type));

    /// <summary>What the home page shows gives way to another scene, with a camera of its own.</summary>
    protected void HideHome()
    {
        // The lambdas capture the object itself, so what is switched on again at the end is the
        // very one that was switched off, whatever SceneMgr holds by then.
        foreach (var hidden in new[] { LudoMdu.SceneMgr.Camera.SceneObject, LudoMdu.SceneMgr.LogoRoot })
            Front.Pair(() => hidden.SetActive(false), () => hidden.SetActive(true));
    }

    /// <summary>How a round ended, for the settlement.</summary>
    protected static BusinessNodeIntent ResultIntent(GameRoundResultInfo result, RoomTurnInfo turn, IEnumerable<UserInfo> users) => new BusinessNodeIntent()
        .PutExtra(LudoHomeNode.Type, LudoHomeNode.Ended).PutExtra("GameRoundResultInfo", result).PutExtra("RoomTurnInfo", turn).PutExtra("UserInfo", users.ToList());

    /// <summary>
    /// The users are copied into a list and must not be null; the settlement thus keeps its own
    /// list, whatever becomes of the message's.
    /// </summary>
    protected void PushLudoGameSettlementNode(GameRoundResultInfo result, RoomTurnInfo turn, IEnumerable<UserInfo> users) =>
        Push(LudoBusinessNodeType.LudoGameSettlementNode, ResultIntent(result, turn, users));

    /// <summary>Whoever may speak again isn't told that they may not.</summary>
    protected void OnWarningUserBanAction(IMRoomGameUserBanMsg ban)
    {
        if (!ban.BanState)
            return;
        // A ban closes both ways of speaking, the keyboard and the voice conference, before the
        // toast says why.
        LudoMessageCtrl.CloseKeyBoard();
        LudoMdu.GameRoomMgr.StopConference();
        UIManager.Instance.ShowMessageWithKey("global_security_toast_mineaccout_muted");
    }

    protected override void LogStep(string step)
    {
        // Age is written with one decimal: 12.34 appears as (12.3).
        YLog.DevChannel1($"{LogHead}{step}({Age:F1})");
        NativeUtil.LogService($"[LudoNode LifeCycle]-[{step}]:{NodeType}");
    }
}

public class LudoOrderAnimNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => LudoBusinessNodeType.LudoOrderAnimNode;
}

public class LudoGameOrderNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => LudoBusinessNodeType.LudoGameOrderNode;
}
