/*
 * Passes the start-up's requests on to the global HttpRequest class. One form returns the call, so
 * that a coroutine can wait for it as GetBootConfigState does; the other takes callbacks for
 * success and failure.
 */
using System;
using System.Collections.Generic;

namespace AppBoot;

/// <summary>Server requests of the start-up.</summary>
public static class HttpRequest
{
    /// <summary>
    /// The global:: is needed: in here the plain name means this class, and the method would call
    /// itself without end.
    /// </summary>
    public static ServiceBusCaller.AsyncService HttpServiceRequest(string method, string path, object query) =>
        global::HttpRequest.HttpServiceRequest(method, path, query);

    public static ServiceBusCaller.AsyncService HttpGetRequest(string path, object parameters) => HttpServiceRequest("GET", path, parameters);

    public static ServiceBusCaller.AsyncService HttpPostRequest(string path, object parameters) => HttpServiceRequest("POST", path, parameters);

    public static void HttpGetRequest<T>(string path, object parameters, Action<T> success, Action<ServiceBusCaller.RemoteError> failure) =>
        HttpActionRequest("GET", path, parameters, success, failure);

    public static void HttpPostRequest<T>(string path, object parameters, Action<T> success, Action<ServiceBusCaller.RemoteError> failure) =>
        HttpActionRequest("POST", path, parameters, success, failure);

    /// <summary>
    /// When no call comes back, nothing is registered and neither callback runs.
    /// </summary>
    public static void HttpActionRequest<T>(string method, string path, object parameters, Action<T> success, Action<ServiceBusCaller.RemoteError> failure) =>
        HttpServiceRequest(method, path, parameters)?.AddCallback(success, failure);
}
