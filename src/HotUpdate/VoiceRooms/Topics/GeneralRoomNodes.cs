/*
 * Runs the talk-only voice room as a node of the outer room stack and gives it a smaller node
 * stack of its own. GeneralRoomNode builds a GeneralRoomMdu when created, registers its handle,
 * message receiver and sound with the VoiceRoomManager, and takes them back when destroyed. The
 * inner GeneralRoomBusinessNodeManager carries that module, and its nodes reach the controllers
 * through it. Start pushes the init node, which creates the game environment and then pushes the
 * loading node. The main node, once created, puts the room into its prepare state and asks for the
 * microphones.
 */
namespace VoiceRooms;

public partial class VoiceRoomBusinessNodeManager
{
    partial void AddTopics() => Add<GeneralRoomNode>(VoiceRoomConst.GeneralRoomGameId, VoiceRoomBusinessNodeType.GeneralRoomNode, new GeneralRoomNodeConfig());
}

/// <summary>The voice room while people only talk in it.</summary>
public class GeneralRoomNode : VoiceRoomBaseBusinessNode
{
    GeneralRoomMdu _generalRoomMdu;

    public override VoiceRoomBusinessNodeType NodeType => VoiceRoomBusinessNodeType.GeneralRoomNode;

    public override void OnCreate()
    {
        base.OnCreate();
        // The outer module goes in through the initializer, so it is already set when Init runs.
        _generalRoomMdu = new() { VoiceRoomMdu = Mdu };
        _generalRoomMdu.Init();
        // Interpolation turns a null Intent into an empty string, so the model is not handed null
        // here.
        _generalRoomMdu.Model.GeneralRoomJsonParams = $"{Intent}";
        var manager = Mdu.VoiceRoomManager;
        // What is registered here is removed in OnDestroy under the same two keys; the sound has
        // no key. A registration added here needs its removal there.
        manager.RegisterIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.GeneralRoom, _generalRoomMdu.VoiceRoomCommonHandle);
        manager.RegisterIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.GeneralRoom, _generalRoomMdu.GeneralRoomImpIMReceiver);
        manager.RegisterVoiceRoomSound(_generalRoomMdu.GeneralRoomImpVoiceRoomSound);
    }

    public override void OnPause()
    {
        base.OnPause();
        // A pause can find no module, for instance after OnDestroy has cleared it. Then no close
        // events are sent.
        if (_generalRoomMdu == null)
            return;
        Mdu.VoiceRoomManager.SendCloseVoiceRoomDialogEvent();
        Mdu.VoiceRoomManager.SendHideInputKeyboardEvent();
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        var manager = Mdu.VoiceRoomManager;
        // The manager lets go of the handle, receiver and sound before the module that made them
        // is disposed.
        manager.RemoveIVoiceRoomHandles(IVoiceRoomCommonHandle.ECommonBizType.GeneralRoom);
        manager.RemoveIVoiceRoomGameIMReceiver(IVoiceRoomGameIMReceiver.EIMBizType.GeneralRoom);
        manager.RemoveVoiceRoomSound();
        _generalRoomMdu?.Dispose();
        // Cleared so that a later OnPause returns early and a repeated OnDestroy does not dispose
        // twice.
        _generalRoomMdu = null;
    }
}

public enum GeneralRoomBusinessNodeType { GeneralRoomInitNode, GeneralRoomLoadingNode, GeneralRoomMainNode, GeneralRoomEditNode }

/// <summary>
/// States its own start mode and stack rule, while the other three node configs take theirs from
/// VoiceRoomNodeConfig.
/// </summary>
public class GeneralRoomMainNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.SingleInstance;
    public bool JoinStack => true;
}

public class GeneralRoomInitNodeConfig : VoiceRoomNodeConfig;
public class GeneralRoomLoadingNodeConfig : VoiceRoomNodeConfig;
public class GeneralRoomEditNodeConfig : VoiceRoomNodeConfig;

/// <summary>From the empty stage by way of the loading to people who talk.</summary>
public class GeneralRoomBusinessNodeManager : BusinessNodeManager<GeneralRoomBusinessNodeType>
{
    public readonly GeneralRoomMdu GeneralRoomMdu;

    /// <summary>
    /// Stores the module first, because nodes find it through their manager, and has all four nodes
    /// registered before Start can push one.
    /// </summary>
    public GeneralRoomBusinessNodeManager(GeneralRoomMdu mdu)
    {
        GeneralRoomMdu = mdu;
        RegisterNode<GeneralRoomInitNode>(GeneralRoomBusinessNodeType.GeneralRoomInitNode, new GeneralRoomInitNodeConfig());
        RegisterNode<GeneralRoomLoadingNode>(GeneralRoomBusinessNodeType.GeneralRoomLoadingNode, new GeneralRoomLoadingNodeConfig());
        RegisterNode<GeneralRoomMainNode>(GeneralRoomBusinessNodeType.GeneralRoomMainNode, new GeneralRoomMainNodeConfig());
        RegisterNode<GeneralRoomEditNode>(GeneralRoomBusinessNodeType.GeneralRoomEditNode, new GeneralRoomEditNodeConfig());
    }

    public void Start() => Push(GeneralRoomBusinessNodeType.GeneralRoomInitNode, null);
}

public abstract class GeneralRoomBaseBusinessNode : LoggedNode<GeneralRoomBusinessNodeType>
{
    /// <summary>
    /// Null while the node has no manager or one of another kind. The nodes below read it in
    /// OnCreate, after the base call.
    /// </summary>
    public GeneralRoomMdu GeneralRoomMdu => (NodeManager as GeneralRoomBusinessNodeManager)?.GeneralRoomMdu;

    /// <summary>A panel that knows the room.</summary>
    public void ShowBindUI(UIType type, params object[] args) => UIManager.Instance.ShowBusinessNodeBindUI(type, GeneralRoomMdu, args);

    /// <summary>
    /// Needs no module, so it can be static. Note that CloseUI takes the callback before the flag,
    /// the other way round from here.
    /// </summary>
    public static void CloseBindUI(UIType type, bool immediately, System.Action callback) => UIManager.Instance.CloseUI(type, callback, immediately);

    protected override void LogStep(string step) => NativeUtil.LogService($"[GeneralRoomNode LifeCycle]-[{step}]:{NodeType}");
}

public class GeneralRoomInitNode : GeneralRoomBaseBusinessNode
{
    public override GeneralRoomBusinessNodeType NodeType => GeneralRoomBusinessNodeType.GeneralRoomInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        GeneralRoomMdu.CtrlGroup.GameCtrl.CreateGameEnvironment();
        // Comes after CreateGameEnvironment has returned, so the loading node starts with the
        // environment already asked for.
        Push(GeneralRoomBusinessNodeType.GeneralRoomLoadingNode, null);
    }
}

public class GeneralRoomMainNode : GeneralRoomBaseBusinessNode
{
    public override GeneralRoomBusinessNodeType NodeType => GeneralRoomBusinessNodeType.GeneralRoomMainNode;

    public override void OnCreate()
    {
        base.OnCreate();
        GeneralRoomMdu.VoiceRoomMdu.VoiceRoomManager.EnterKivchatPrepareState();
        GeneralRoomMdu.CtrlGroup.NetCtrl.ActiveQueryMicInfo();
    }
}

public class GeneralRoomEditNode : GeneralRoomBaseBusinessNode
{
    public override GeneralRoomBusinessNodeType NodeType => GeneralRoomBusinessNodeType.GeneralRoomEditNode;
}
