/*
 * Sends GET requests through HttpRequest and turns the answers into records. Get has Typed wrap
 * its two callbacks into one ResultAction, and HttpGetRequest hands that to Report. When the call
 * completes, Report fills the shared CallBackParams, runs the action, which parses the text or
 * passes on the error, and then logs the outcome.
 */
using System;
using Newtonsoft.Json;

namespace HotUpdate.FrameWork.Utility;

/// <summary>JSON requests to the servers, through the host.</summary>
public static partial class HttpUtility
{
    const double TimeoutSeconds = 10;

    static readonly RequestResultCallBackParams CallBackParams = new();
    /// <summary>
    /// Without DateParseHandling.None the reader would turn text that looks like a date into a
    /// date, and its written form could be lost.
    /// </summary>
    static readonly JsonSerializerSettings withoutNulls = new() { NullValueHandling = NullValueHandling.Ignore, DateParseHandling = DateParseHandling.None };

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpGetRequest(GetRequestParam param, RequestResult result) =>
        Report(HttpRequest.HttpGetRequest(param.URL, param.Dic, TimeoutSeconds), $"{param.NetName} | {param.URL}", result);

    /// <summary>Nulls in the reply leave the record's defaults.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService Get<T>(
        string url, IRequestDic requestParam, Action<T> successAction = null, Action<ServiceBusCaller.RemoteError> failAction = null) =>
        HttpGetRequest(
            new() { URL = url, NetName = "T", Dic = requestParam.GetDic() },
            Typed(text => JsonConvert.DeserializeObject<T>(text, withoutNulls), successAction, failAction));

    static RequestResult Typed<T>(Func<string, T> read, Action<T> success, Action<ServiceBusCaller.RemoteError> fail) => new()
    {
        ResultAction = reply =>
        {
            if (!reply.Success)
            {
                fail?.Invoke(reply.Async.Error);
                return;
            }
            // The text is parsed even when success is null, so malformed JSON throws either way.
            var value = read(reply.ResultStr);
            success?.Invoke(value);
        },
    };

    // What the servers answer may be personal: only the outcome is logged. An empty answer calls nobody.
    static ServiceBusCaller.AsyncService Report(ServiceBusCaller.AsyncService call, string name, RequestResult result)
    {
        // Without a call there is nothing to wait for: the caller gets null and no callback will
        // run.
        if (call == null)
            return null;
        call.completed += () =>
        {
            // A failed call gives null, not "", so it passes the test for an empty answer and its
            // failure still reaches the callback.
            string text = call.IsValid ? Json.TextOf(call.Result) : null;
            if (text == "")
                return;
            CallBackParams.Async = call;
            CallBackParams.ResultStr = text;
            CallBackParams.Success = call.IsValid;
            result.ResultAction?.Invoke(CallBackParams);
            if (call.IsValid)
                YLog.Debug($"{name}: answered");
            else
                YLog.Error($"{name}: \n {call.Error.msg}");
        };
        return call;
    }
}
