/*
 * Sends GET and POST requests with dictionary parameters and returns waits for typed replies. Send
 * picks the verb and applies the common timeout, and Read turns the result into T. The plain GET
 * and POST methods offer a localised text as their error, while CommonHttpPostRequestWithError
 * passes the RemoteError on for callers that must tell failures apart.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

namespace DovFramework;

/// <summary>The features' requests to the servers, with typed replies. A wait ends with the reply or with an error, never with an exception.</summary>
public static class HttpUtility
{
    public enum RequestMethod { Http, Tcp }

    const double TimeoutSeconds = 10;
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> CommonHttpGetRequest<T>(string path, Dictionary<string, object> param) =>
        CommonHttpRequest<T>(false, path, param);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> CommonHttpPostRequest<T>(string path, Dictionary<string, object> param) =>
        CommonHttpRequest<T>(true, path, param);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T, ServiceBusCaller.RemoteError> CommonHttpPostRequestWithError<T>(string path, Dictionary<string, object> param) =>
        Send(true, path, param).MapResult(Read<T>);

    /// <summary>
    /// The error's details are dropped: whatever the cause, callers get the same network text,
    /// looked up when the failure occurs.
    /// </summary>
    static ICallbackWaitResult<T> CommonHttpRequest<T>(bool isPostRequest, string path, Dictionary<string, object> param) =>
        Send(isPostRequest, path, param).MapResult(Read<T>, _ => LanguageManager.Instance.GetStringForKey(NetworkError));

    static ServiceBusCaller.AsyncService Send(bool isPostRequest, string path, Dictionary<string, object> param) =>
        isPostRequest ? HttpRequest.HttpPostRequest(path, param, TimeoutSeconds) : HttpRequest.HttpGetRequest(path, param, TimeoutSeconds);

    /// <summary>
    /// A missing result and a JSON null both throw, so that the wait ends with an error instead of
    /// an empty success. The detour through text lets Json.Read do the conversion.
    /// </summary>
    static T Read<T>(JToken result) =>
        result is null or { Type: JTokenType.Null } ? throw new System.FormatException("a reply without a result") : Json.Read<T>(Json.Write(result));
}
