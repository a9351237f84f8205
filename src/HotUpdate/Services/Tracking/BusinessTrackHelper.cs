using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>Events for the host's statistics: what the user sees and does.</summary>
public static partial class BusinessTrackHelper
{
    const string TraceService = "PerformanceMonitorService";

    public static ServiceBusCaller.AsyncService SendTrackMessage(string eventName, Builder builder) =>
        BusinessTrackService.SendTrackMessage(eventName, builder.Build());

    /// <summary>For an event without an operation of its own.</summary>
    public static void CustomEvent(Builder builder, string eventName) => SendTrackMessage(eventName, builder);

    public static void ClickWidget(Dictionary<string, object> parameters) => BusinessTrackService.SendTrackMessage("clickWidget", parameters);

    public static void PhotoError(string url, string referrer) => PhotoError(new Builder().SetParam("photo_url", url).SetParam("referrer", referrer));

    /// <summary>Gives the trace's id for the two calls that follow.</summary>
    public static ICallbackWaitResult<string> StartTrace(Builder builder)
    {
        var call = NativeManager.SendNativeService(TraceService, "startTrace", builder.Build());
        if (call != null)
            return call.MapResult(
                result => Json.TextOf(result) is { Length: > 0 } text ? (string)((JObject)Json.Parse(text))["traceId"] : null, error => error.msg);
        var failed = new CallbackWaitResult<string>();
        failed.SetError("no host");
        return failed;
    }

    public static void AddMetrics(Builder builder) => NativeManager.SendNativeService(TraceService, "addMetrics", builder.Build());

    public static void StopTrace(Builder builder) => NativeManager.SendNativeService(TraceService, "stopTrace", builder.Build());
}
