using System;
using framework.common;
using KivoroFramework.Task;
using Newtonsoft.Json.Linq;

namespace AppBoot.AppBootTasks;

public class GetServerTimeTask : BaseTask
{
    /// <summary>Milliseconds since 1970 UTC; 0 until known.</summary>
    public static long ServerMilliTime;

    /// <summary>When it arrived, by this device's clock.</summary>
    public static DateTime ClientReceiveTime;

    static GetServerTimeTask() => TestReset.Register(static () =>
    {
        ServerMilliTime = 0;
        ClientReceiveTime = default;
    });

    bool _isReceived;

    public override void OnStart()
    {
        AppBoot.Instance.Stopwatch_Mark_Log("GetServerTimeTask start");
        AppBoot.Instance.Stopwatch_MarkSub("GetServerTimeTask use NativeManager begin");
        var call = NativeManager.SendNativeService("GlobalSettingService", "getServerMilliTime");
        AppBoot.Instance.Stopwatch_MarkSub("GetServerTimeTask use NativeManager end");
        call.AddCallback(OnTime, error =>
        {
            _isReceived = true;
            AppBoot.Instance.Stopwatch_Mark_Log($"GetServerTimeTask failed!!!!!!!!!! {error.code} {error.msg}");
        });
    }

    void OnTime(JToken result)
    {
        _isReceived = true;
        if ((result as JObject)?["serviceMilliTime"] is JValue { Type: JTokenType.Integer } time)
        {
            ServerMilliTime = (long)time;
            ClientReceiveTime = Engine.Time.Clock.GetUtcNow().UtcDateTime;
            if (ServerMilliTime != 0)
            {
                AppBoot.Instance.Stopwatch_Mark_Log($"GetServerTimeTask success. ServerMilliTime is {ServerMilliTime}");
                return;
            }
        }
        AppBoot.Instance.Stopwatch_Mark_Log("GetServerTimeTask failed!!!!!!!!!! result is " + Json.TextOf(result));
    }

    public override void OnStop() { }

    public override void Update()
    {
        if (_isReceived)
            Finish();
    }
}
