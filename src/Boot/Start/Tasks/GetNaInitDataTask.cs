using System;
using System.Collections;
using framework.common;
using KivoroFramework.Task;

namespace AppBoot.AppBootTasks;

/// <summary>Tells the host that the engine runs, and listens for its init data for one frame.</summary>
public class GetNaInitDataTask : BaseTask
{
    const string ServiceName = "UnityInitService", ActionName = "UnityInitAction", EventName = "UnityEngineInitFinish", Unknown = "Unknown";

    static string _unityInitData = Unknown;

    static GetNaInitDataTask() => TestReset.Register(static () =>
    {
        _unityInitData = Unknown;
        ScaleFactor = 2;
    });

    bool _received;

    /// <summary>Pixels a point of the phone's measure.</summary>
    public static float ScaleFactor { get; set; } = 2;

    public static bool UnityInitData_Received => _unityInitData != Unknown;

    public static void UnityInitData_Set(string json)
    {
        _unityInitData = json;
        try
        {
            var data = Json.Read<UnityInitDataStructure>(json);
            ScaleFactor = data.DeviceInfo.density;
            YLog.Debug($"[UnitInitData]ScaleFactor is {ScaleFactor}");
        }
        catch (Exception e)
        {
            YLog.Error($"[UnitInitData]Error, e is {e}");
        }
    }

    /// <summary>The host's text, once.</summary>
    public static string UnityInitData_Consume()
    {
        if (!UnityInitData_Received)
        {
            YLog.Error("UnityInitData_Consume but not received");
            return null;
        }
        string data = _unityInitData;
        _unityInitData = null;
        return data;
    }

    public override void OnStart()
    {
        AppBoot.Instance.Stopwatch_Mark_Log("GetNaInitDataTask start");
        Notify();
        NativeManager.AddNativeService(ServiceName, Serve);
        _received = true;
    }

    static void Notify()
    {
        AppBoot.Instance.Stopwatch_MarkSub_Log("send to native UnityEngineInitFinish");
        NativeManager.SendNativeEvent(EventName);
        if (!AppBoot.EarlyHideNaLoading || AppBoot.Instance.ApkConf.enableHybridClR)
            return;
        try
        {
            AppBoot.InitUnityContainerMgr();
        }
        catch (Exception e)
        {
            // The other tasks go on: without them loading would keep its priority for ever.
            YLog.Error($"Failed! exception is: {e}\n");
        }
    }

    IEnumerator Serve(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        if (request.action != ActionName)
            yield break;
        UnityInitData_Set(Json.TextOf(request.param));
        _received = true;
        AppBoot.Instance.Stopwatch_MarkSub_Log("$UnityInitService UnityInitAction returned");
    }

    public override void OnStop() { }

    public override void Update()
    {
        if (!_received)
            return;
        NativeManager.RemoveNativeService(ServiceName);
        AppBoot.Instance.Stopwatch_MarkSub_Log("GetNaInitDataTask finish");
        Finish();
    }
}
