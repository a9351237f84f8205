using Newtonsoft.Json.Linq;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>Starts the host's pages. They become real when the 3D part is ready and the host has handed over the calls it held back.</summary>
public partial class GameNAMgr : Singleton<GameNAMgr>
{
    const string EventUnityHoldMsgComplete = "EventUnityHoldMsgComplete";

    public static bool UnityEngineReady, NativeHistoryMsgReady, RealExcuteFlag;

    bool _isInit;

    static GameNAMgr() => TestReset.Register(static () => UnityEngineReady = NativeHistoryMsgReady = RealExcuteFlag = false);

    /// <summary>Called by name from the start-up.</summary>
    public static void InitByReflection()
    {
        NativeUtil.LogService("******************InitByReflection**************");
        Instance.Init();
        NativeUtil.LogService("#################InitByReflection###############");
    }

    public void Init()
    {
        if (_isInit)
            return;
        _isInit = true;
        var pages = NAModuleMgr.Instance;
        foreach (var (scene, entry) in Scenes)
            pages.RegisterModule(scene, entry);
        pages.Stack.AddDefaultModulesAndContainers();
        GameNAReceiver.Instance.Init();
        NetManager.Instance.Init();
        NativeManager.AddNativeEvent(EventUnityHoldMsgComplete, OnEventUnityHoldMsgComplete);
    }

    /// <summary>The page in front catches up once both are ready.</summary>
    public static void Recover()
    {
        if (!UnityEngineReady || !NativeHistoryMsgReady)
            return;
        RealExcuteFlag = true;
        NAModuleMgr.Instance.OnUnityEngineReady();
    }

    void OnEventUnityHoldMsgComplete(JToken body)
    {
        if (NativeHistoryMsgReady)
            return;
        NativeHistoryMsgReady = true;
        RealExcuteFlag = UnityEngineReady;
        Recover();
    }
}
