/*
 * Sends JSON requests through HttpRequest and reports the outcome to the callback in a
 * RequestResult. HttpGetRequest and HttpPostRequest hook into the call's completion; Succeed and
 * Tell then fill the shared CallBackParams and invoke ResultAction. Post builds on
 * HttpPostRequest, with Typed turning the reply text into an object or passing the error on.
 */
using System;
using System.Collections.Generic;
using HotUpdate.FrameWork.Utility;

/// <summary>A class that knows its request parameters by their names.</summary>
public interface RequestDic
{
    Dictionary<string, object> GetDic();
}

/// <summary>JSON requests of the features, given ten seconds each.</summary>
public static partial class NetUtility
{
    const double TimeoutSeconds = 10;

    /// <summary>One record for all callbacks: read it before returning.</summary>
    public static readonly RequestResultCallBackParams CallBackParams = new();

    /// <summary>
    /// Any known network type counts as reachable. Asking.Again checks this before it retries on a
    /// network change, since the change may also be a loss.
    /// </summary>
    public static bool IsNetworkReachability() => UnityNetworkStateManager.Instance.CurrentNetworkStateType != NetworkStateType.Unknown;

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<string, ServiceBusCaller.RemoteError> HttpPostRequest(PostRequestParam param) =>
        HttpRequest.HttpPostRequest(param.URL, param.Obj, TimeoutSeconds).MapResult(result => result == null ? null : Json.Write(result));

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpGetRequest(GetRequestParam param, RequestResult result)
    {
        var call = HttpRequest.HttpGetRequest(param.URL, param.Dic, TimeoutSeconds);
        // Without a call nothing is hooked up: the caller gets null back, and ResultAction isn't
        // invoked.
        if (call != null)
            call.completed += () =>
            {
                if (call.IsValid)
                {
                    Succeed(call, Json.TextOf(call.Result), result);
                    return;
                }
                // A failed GET can still bring a result. Its JSON goes along as ResultErrorStr,
                // which is null when there is none.
                string text = call.Result == null ? "" : Json.Write(call.Result);
                Tell(call, false, null, text == "" ? null : text, result);
                YLog.Error($"{param.NetName} | {param.URL}: \n {call.Error.msg}");
            };
        return call;
    }

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpPostRequest(PostRequestParam param, RequestResult result)
    {
        var call = HttpRequest.HttpPostRequest(param.URL, param.Obj, TimeoutSeconds);
        if (call != null)
            call.completed += () =>
            {
                if (!call.IsValid)
                {
                    // Unlike a failed GET, a failed POST passes no result text on; what went wrong
                    // is in Async.Error.
                    Tell(call, false, null, null, result);
                    YLog.Error($"http response: url=> {param.URL} \n async.Error.msg=> {call.Error.msg} 1111");
                    return;
                }
                string text = Json.TextOf(call.Result);
                if (text != "")
                    YLog.Debug($"http response: url=> {param.URL} \n Success=> ResultStr :{text} 0000");
                Succeed(call, text, result);
            };
        return call;
    }

    /// <summary>Sends the record's own fields.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static void Post<T>(string url, RequestDic requestParam, Action<T> successAction, Action<ServiceBusCaller.RemoteError> failAction) =>
        HttpPostRequest(new() { URL = url, NetName = "T", Obj = requestParam }, Typed(Json.Read<T>, successAction, failAction));

    /// <summary>
    /// Takes what it needs from the shared record inside the callback, before another reply can
    /// overwrite it. Either action may be null; without a successAction the text isn't even parsed.
    /// </summary>
    static RequestResult Typed<T>(Func<string, T> read, Action<T> successAction, Action<ServiceBusCaller.RemoteError> failAction) => new()
    {
        ResultAction = reply =>
        {
            if (reply.Success)
                successAction?.Invoke(read(reply.ResultStr));
            else
                failAction?.Invoke(reply.Async.Error);
        },
    };

    // A reply without a result reaches nobody.
    static void Succeed(ServiceBusCaller.AsyncService call, string text, RequestResult result)
    {
        if (text != "")
            Tell(call, true, text, null, result);
    }

    /// <summary>
    /// Sets all four fields each time, so nothing of the previous reply is left in the shared
    /// record: a failure after a success clears ResultStr.
    /// </summary>
    static void Tell(ServiceBusCaller.AsyncService call, bool success, string text, string error, RequestResult result)
    {
        CallBackParams.Success = success;
        CallBackParams.ResultStr = text;
        CallBackParams.ResultErrorStr = error;
        CallBackParams.Async = call;
        result.ResultAction?.Invoke(CallBackParams);
    }
}
