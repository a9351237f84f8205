/*
 * Takes the karaoke through its stages as nodes on a stack. KTVMdu owns the node manager and
 * updates it each frame. The manager registers the kinds of node and pushes the init node, which
 * starts the core and pushes the loading node. The playing node then puts the voice room into its
 * prepare state.
 */
using System;

namespace VoiceRooms;

public enum KTVBusinessNodeType { KTVInitNode, KTVLoadingNode, KTVPlayingNode }

public class KTVInitNodeConfig : VoiceRoomNodeConfig;
public class KTVLoadingNodeConfig : VoiceRoomNodeConfig;
public class KTVPlayingNodeConfig : VoiceRoomNodeConfig;

/// <summary>From an empty stage to one that is ready for the first singer.</summary>
public class KTVMdu
{
    readonly Lifetime life = new();

    public KTVBusinessNodeManager BusinessNodeManager { get; private set; }

    /// <summary>None around a bench.</summary>
    public VoiceRoomMdu VoiceRoomMdu { get; set; }

    public void Init()
    {
        // The manager has to exist before its OnUpdate can be handed to the frame loop. A stack
        // that runs empty calls for nothing here.
        BusinessNodeManager = new(this) { OnStackPopToEmpty = static () => { } };
        life.EachFrame(BusinessNodeManager.OnUpdate);
        BusinessNodeManager.Start();
    }

    public void Dispose()
    {
        // The frame updates end before the stack is cleared, so none of them meets a half-cleared
        // one. Without an earlier Init there is no manager to clear.
        life.End();
        BusinessNodeManager?.Clear();
    }
}

public class KTVBusinessNodeManager : BusinessNodeManager<KTVBusinessNodeType>
{
    public readonly KTVMdu _ktvMdu;

    public KTVBusinessNodeManager(KTVMdu mdu)
    {
        _ktvMdu = mdu;
        RegisterNode<KTVInitNode>(KTVBusinessNodeType.KTVInitNode, new KTVInitNodeConfig());
        RegisterNode<KTVLoadingNode>(KTVBusinessNodeType.KTVLoadingNode, new KTVLoadingNodeConfig());
        RegisterNode<KTVPlayingNode>(KTVBusinessNodeType.KTVPlayingNode, new KTVPlayingNodeConfig());
    }

    public void Start() => Push(KTVBusinessNodeType.KTVInitNode, null);
}

public abstract class KTVBaseBusinessNode : LoggedNode<KTVBusinessNodeType>
{
    /// <summary>
    /// Null when the node runs under another kind of manager.
    /// </summary>
    public KTVMdu Mdu => (NodeManager as KTVBusinessNodeManager)?._ktvMdu;

    protected static KTVCore Core => KTVCore.Instance;

    string LogHead => field ??= $"<color=#00FFFFFF>[{NodeType}]</color>========>";

    protected override void LogStep(string step)
    {
        // OnDestroy logs the node's age, the other steps the present time.
        YLog.Debug(E_LogType.Game, FormattableString.Invariant($"{LogHead}{step}({(step == nameof(OnDestroy) ? Age : Time.Now)})"));
        NativeUtil.LogService($"[KTV LifeCycle]-[{step}]:{NodeType}");
    }
}

public class KTVInitNode : KTVBaseBusinessNode
{
    public override KTVBusinessNodeType NodeType => KTVBusinessNodeType.KTVInitNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Core.Init();
        Push(KTVBusinessNodeType.KTVLoadingNode, new());
    }
}

public class KTVPlayingNode : KTVBaseBusinessNode
{
    public override KTVBusinessNodeType NodeType => KTVBusinessNodeType.KTVPlayingNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Core.VoiceRoomManager?.EnterPrepareState();
    }
}
