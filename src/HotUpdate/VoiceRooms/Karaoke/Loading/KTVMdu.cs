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
        BusinessNodeManager = new(this) { OnStackPopToEmpty = static () => { } };
        life.EachFrame(BusinessNodeManager.OnUpdate);
        BusinessNodeManager.Start();
    }

    public void Dispose()
    {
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

public abstract class KTVBaseBusinessNode : BusinessNode<KTVBusinessNodeType>
{
    double _timerFlag;

    public KTVMdu Mdu => (NodeManager as KTVBusinessNodeManager)?._ktvMdu;

    protected static KTVCore Core => KTVCore.Instance;

    string LogHead => field ??= $"<color=#00FFFFFF>[{NodeType}]</color>========>";

    public override void OnCreate()
    {
        base.OnCreate();
        _timerFlag = Time.Now;
        LogStep("OnCreate", Time.Now);
    }

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        base.OnNewIntent(intent);
        LogStep("OnNewIntent", Time.Now);
    }

    public override void OnResume()
    {
        base.OnResume();
        LogStep("OnResume", Time.Now);
    }

    public override void OnForeground() => LogStep("OnForeground", Time.Now);
    public override void OnBackground() => LogStep("OnBackground", Time.Now);

    public override void OnPause()
    {
        base.OnPause();
        LogStep("OnPause", Time.Now);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        LogStep("OnDestroy", Time.Now - _timerFlag);
    }

    public override void Update() { }

    void LogStep(string step, double seconds)
    {
        YLog.Debug(E_LogType.Game, FormattableString.Invariant($"{LogHead}{step}({seconds})"));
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
