/*
 * Turns server requests into calls of the host's "NAServerReq" service. The untyped and typed
 * helpers lead to HttpServiceRequest, which decides whether a request may be repeated through
 * PatientCall; HttpServicePbRequest goes straight to Send. The private Send adds the time-out and
 * the method and hands over to NativeManager, whose null for a missing bridge is passed on.
 */
using System;
using System.Collections.Generic;
using KivoroFramework.TaskControl;
using Newtonsoft.Json.Linq;

/// <summary>Server requests. The host sends them; a time-out is its business too. What only reads is asked again after a moment's trouble.</summary>
public static partial class HttpRequest
{
    public const string Other = "Life.Ask and Life.Fetch answer once, whatever comes, and never too late";

    /// <summary>
    /// The typed helpers take no time-out from the caller and use this one.
    /// </summary>
    const int TypedTimeout = 10;

    /// <param name="isWanted">For what only reads, whatever its path: whether somebody still waits for it.</param>
    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpServiceRequest(string method, string path, object query, double timeout = 0, Func<bool> isWanted = null)
    {
        // Built once: when PatientCall sends again, the same dictionary goes out.
        var parameters = new Dictionary<string, object> { ["path"] = path, ["parameters"] = query };
        // Giving isWanted declares the request harmless to repeat, whatever OnlyReads says.
        // Without it, a POST to "matching/api/v1/floating/status" is repeated on passing trouble,
        // while a GET of "api/proxy/userspace/like/publish" goes out once.
        return isWanted != null || OnlyReads(method, path)
            ? PatientCall.Send(() => Send("request", method, parameters, timeout), isWanted)
            : Send("request", method, parameters, timeout);
    }

    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpGetRequest(string path, object parameters, double timeout = 0) =>
        HttpServiceRequest("GET", path, parameters, timeout);

    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpPostRequest(string path, object parameters, double timeout = 0) =>
        HttpServiceRequest("POST", path, parameters, timeout);

    /// <summary>Service types: 0 common, 1 board game, 2 quiz show, 3 karaoke. Transport: 0 plain, 1 the host's long connection.</summary>
    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ServiceBusCaller.AsyncService HttpServicePbRequest(string method, string path, int serviceType, int transport, object query, double timeout = 0)
    {
        var parameters = new Dictionary<string, object>
        {
            ["apiServiceType"] = serviceType,
            ["path"] = path,
            ["parameters"] = query,
            ["requestMethod"] = transport,
        };
        // No PatientCall here, so even a GET is sent once.
        return Send("pbRequest", method, parameters, timeout);
    }

    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> HttpGetRequest<T>(string path, object parameters) => HttpActionRequest<T>("GET", path, parameters);

    /// <summary>
    /// A missing or JSON null result throws in the mapping, so that it isn't taken for a default T.
    /// </summary>
    [Obsolete(Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> HttpActionRequest<T>(string method, string path, object parameters) =>
        HttpServiceRequest(method, path, parameters, TypedTimeout).MapResult(
            (JToken result) => result is null or { Type: JTokenType.Null } ? throw new FormatException("a reply without a result") : Json.Read<T>(result),
            error => error.msg);

    static ServiceBusCaller.AsyncService Send(string action, string method, Dictionary<string, object> parameters, double timeout)
    {
        // Zero or less leaves the key out, and the host is told no limit.
        if (timeout > 0)
            parameters["timeout"] = timeout;
        return NativeManager.SendNativeService("NAServerReq", action, parameters, new Dictionary<string, object> { ["method"] = method });
    }
}
