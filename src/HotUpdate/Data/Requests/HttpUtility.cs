using System;
using System.Collections.Generic;
using App.Common.Localization;
using Newtonsoft.Json.Linq;

namespace DovFramework;

/// <summary>Asks for a reply to be kept.</summary>
public class CacheMsgParams<T>
{
    public bool isCache;
    public HttpUtility.CacheMsgMod theMod;
    public string theKey;

    /// <summary>What was kept: another object than the caller's reply.</summary>
    public T theMsg;
}

/// <summary>The features' requests to the servers, with typed replies. A wait ends with the reply or with an error, never with an exception.</summary>
public static class HttpUtility
{
    public enum CacheMsgMod { RoomContent }

    public enum RequestMethod { Http, Tcp }

    const double TimeoutSeconds = 10;
    const string NetworkError = "global_networkerrorpage_network_popup_error";

    static readonly Dictionary<CacheMsgMod, Dictionary<string, object>> allCacheMsg = [];

    static HttpUtility() => TestReset.Register(allCacheMsg.Clear);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> CommonHttpGetRequest<T>(string path, Dictionary<string, object> param, CacheMsgParams<T> theParams = null) =>
        CommonHttpRequest(false, path, param, theParams);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> CommonHttpPostRequest<T>(string path, Dictionary<string, object> param, CacheMsgParams<T> theParams = null) =>
        CommonHttpRequest(true, path, param, theParams);

    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T, ServiceBusCaller.RemoteError> CommonHttpPostRequestWithError<T>(string path, Dictionary<string, object> param) =>
        Send(true, path, param).MapResult(Read<T>);

    static ICallbackWaitResult<T> CommonHttpRequest<T>(bool isPostRequest, string path, Dictionary<string, object> param, CacheMsgParams<T> theParams) =>
        Send(isPostRequest, path, param).MapResult(
            result =>
            {
                var reply = Read<T>(result);
                if (theParams is { isCache: true })
                {
                    theParams.theMsg = Read<T>(result);
                    CacheTheMsg(theParams);
                }
                return reply;
            },
            _ => LanguageManager.Instance.GetStringForKey(NetworkError));

    static ServiceBusCaller.AsyncService Send(bool isPostRequest, string path, Dictionary<string, object> param) =>
        isPostRequest ? HttpRequest.HttpPostRequest(path, param, TimeoutSeconds) : HttpRequest.HttpGetRequest(path, param, TimeoutSeconds);

    static T Read<T>(JToken result) =>
        result is null or { Type: JTokenType.Null } ? throw new System.FormatException("a reply without a result") : Json.Read<T>(Json.Write(result));

    /// <summary>The first reply under a key stays until it is cleared; without a key none is kept.</summary>
    public static void CacheTheMsg<T>(CacheMsgParams<T> theParams)
    {
        if (theParams.theKey == null)
            return;
        if (!allCacheMsg.TryGetValue(theParams.theMod, out var known))
            allCacheMsg.Add(theParams.theMod, known = []);
        known.TryAdd(theParams.theKey, theParams.theMsg);
    }

    public static bool IsAlreadyCache<T>(CacheMsgMod theMod, string theKey, out T theMsg)
    {
        theMsg = default;
        if (theKey == null || !allCacheMsg.TryGetValue(theMod, out var known) || !known.TryGetValue(theKey, out object found))
            return false;
        theMsg = (T)found;
        return true;
    }

    /// <summary>Without a key, everything of the module.</summary>
    public static void ClearTheCacheMsg(CacheMsgMod theMod, string theKey = null)
    {
        if (theKey == null)
            allCacheMsg.Remove(theMod);
        else if (allCacheMsg.TryGetValue(theMod, out var known))
            known.Remove(theKey);
    }
}
