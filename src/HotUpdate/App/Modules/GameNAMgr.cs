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
    public static void InitByReflection() => Instance.Init();

    public void Init()
    {
        if (_isInit)
            return;
        _isInit = true;
        InitPages();
        NetManager.Instance.Init();
        NativeManager.AddNativeEvent(EventUnityHoldMsgComplete, OnEventUnityHoldMsgComplete);
    }

    public static void Recover()
    {
        if (!UnityEngineReady || !NativeHistoryMsgReady)
            return;
        RealExcuteFlag = true;
        Instance.ReplayPages();
    }

    void OnEventUnityHoldMsgComplete(JToken body)
    {
        if (NativeHistoryMsgReady)
            return;
        NativeHistoryMsgReady = true;
        RealExcuteFlag = UnityEngineReady;
        Recover();
    }

    // Written where the pages' containers are.
    partial void InitPages();
    partial void ReplayPages();
}
