using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.FrameWork.Utility;
using Newtonsoft.Json.Linq;

/// <summary>A class that knows its request parameters by their names.</summary>
public interface RequestDic
{
    Dictionary<string, object> GetDic();
}

public class DefaultRequestDic : Dictionary<string, object>, RequestDic
{
    public Dictionary<string, object> GetDic() => this;
}

/// <summary>JSON requests of the features, given ten seconds each.</summary>
public static partial class NetUtility
{
    const double TimeoutSeconds = 10;

    /// <summary>One record for all callbacks: read it before returning.</summary>
    public static readonly RequestResultCallBackParams CallBackParams = new();

    public static bool IsNetworkReachability() => UnityNetworkStateManager.Instance.CurrentNetworkStateType != NetworkStateType.Unknown;

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpGetRequest(GetRequestParam param, RequestResult result) => StartHttpGetRequest(param, result);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpPostRequest(PostRequestParam param, RequestResult result) => StartHttpPostRequest(param, result);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<string, ServiceBusCaller.RemoteError> HttpPostRequest(PostRequestParam param) =>
        HttpRequest.HttpPostRequest(param.URL, param.Obj, TimeoutSeconds).MapResult(result => result == null ? null : Json.Write(result));

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService StartHttpGetRequest(GetRequestParam param, RequestResult result)
    {
        var call = HttpRequest.HttpGetRequest(param.URL, param.Dic, TimeoutSeconds);
        if (call != null)
            call.completed += () =>
            {
                if (call.IsValid)
                {
                    Succeed(call, Json.TextOf(call.Result), result);
                    return;
                }
                string text = call.Result == null ? "" : Json.Write(call.Result);
                Tell(call, false, null, text == "" ? null : text, result);
                YLog.Error($"{param.NetName} | {param.URL}: \n {call.Error.msg}");
            };
        return call;
    }

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService StartHttpPostRequest(PostRequestParam param, RequestResult result)
    {
        var call = HttpRequest.HttpPostRequest(param.URL, param.Obj, TimeoutSeconds);
        if (call != null)
            call.completed += () =>
            {
                if (!call.IsValid)
                {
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

    /// <summary>Members that the reply has as null keep what the record's construction gave them.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static void Get<T>(string url, RequestDic requestParam, Action<T> successAction, Action<ServiceBusCaller.RemoteError> failAction) =>
        HttpGetRequest(new() { URL = url, NetName = "T", Dic = requestParam.GetDic() }, Typed(ReadWithoutNulls<T>, successAction, failAction));

    /// <summary>Sends the record's own fields.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static void Post<T>(string url, RequestDic requestParam, Action<T> successAction, Action<ServiceBusCaller.RemoteError> failAction) =>
        HttpPostRequest(new() { URL = url, NetName = "T", Obj = requestParam }, Typed(Json.Read<T>, successAction, failAction));

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static void PostWithDic<T>(string url, RequestDic requestParam, Action<T> successAction, Action<ServiceBusCaller.RemoteError> failAction) =>
        HttpPostRequest(new() { URL = url, NetName = "T", Obj = requestParam.GetDic() }, Typed(Json.Read<T>, successAction, failAction));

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

    static T ReadWithoutNulls<T>(string text)
    {
        var reply = Json.Parse(text);
        if (reply is JContainer all)
            foreach (var member in all.Descendants().OfType<JProperty>().Where(p => p.Value.Type == JTokenType.Null).ToList())
                member.Remove();
        return Json.Read<T>(reply);
    }

    // A reply without a result reaches nobody.
    static void Succeed(ServiceBusCaller.AsyncService call, string text, RequestResult result)
    {
        if (text != "")
            Tell(call, true, text, null, result);
    }

    static void Tell(ServiceBusCaller.AsyncService call, bool success, string text, string error, RequestResult result)
    {
        CallBackParams.Success = success;
        CallBackParams.ResultStr = text;
        CallBackParams.ResultErrorStr = error;
        CallBackParams.Async = call;
        result.ResultAction?.Invoke(CallBackParams);
    }
}
