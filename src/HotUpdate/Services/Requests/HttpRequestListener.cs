/*
 * Sends a GET or POST, repeats it while it fails and tells the subscribed callbacks the final
 * outcome. Get and Post go through Begin, which starts a fresh count and version; Send calls
 * itself again from the completion handler; Read turns a good reply into a value, and Deliver
 * passes it on. Callbacks must be there before the reply comes, and they stay for later sends
 * until removed or disposed.
 */
using System;
using Newtonsoft.Json.Linq;

public enum HttpRequestState { Init, Pending, Resolved, Disposed }

/// <summary>
/// With success true, value may still be default, as a reply with an empty text counts as good.
/// </summary>
public class HttpRequestResult<TValue>(bool success, TValue value, ServiceBusCaller.RemoteError error)
{
    public bool success = success;
    public TValue value = value;
    public ServiceBusCaller.RemoteError error = error;
}

/// <summary>One server request that is sent again after a failure, some times over. A new send, a cancel or a dispose silences the earlier ones.</summary>
[Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
public class HttpRequestListener<TValue, TResponse>(string path, int maxRetryCount)
{
    const double TimeoutSeconds = 10;

    Action<HttpRequestResult<TValue>> _callbacks;
    int _currentRetryCount, _version;

    public HttpRequestState State { get; set; } = HttpRequestState.Init;

    public void AppendCallback(Action<HttpRequestResult<TValue>> callback) => _callbacks += callback;
    public void RemoveCallback(Action<HttpRequestResult<TValue>> callback) => _callbacks -= callback;
    public void RemoveAllCallbacks() => _callbacks = null;

    public void Get(object parameters) => Begin(() => HttpRequest.HttpGetRequest(path, parameters, TimeoutSeconds));

    public void Post(object parameters) => Begin(() => HttpRequest.HttpPostRequest(path, parameters, TimeoutSeconds));

    public void TryCancel()
    {
        State = HttpRequestState.Init;
        // The call itself goes on, but its completion now finds another version and returns early.
        // The callbacks stay, so the listener can send again.
        _version++;
    }

    public void Dispose()
    {
        _callbacks = null;
        _version++;
        State = HttpRequestState.Disposed;
    }

    void Begin(Func<ServiceBusCaller.AsyncService> send)
    {
        _currentRetryCount = 0;
        _version++;
        State = HttpRequestState.Pending;
        Send(send, _version);
    }

    void Send(Func<ServiceBusCaller.AsyncService> send, int version)
    {
        if (send() is not { } call)
            return;
        call.completed += () =>
        {
            // The version was caught at sending: after a second Get, the reply to the first
            // compares 1 with 2 and is ignored.
            if (version != _version)
                return;
            // Sends again at once, without a pause. With maxRetryCount 2 a request that keeps
            // failing goes out three times: the count runs 0, 1, 2, and the third failure is
            // delivered.
            if (!call.IsValid && _currentRetryCount < maxRetryCount)
            {
                _currentRetryCount++;
                Send(send, version);
                return;
            }
            State = HttpRequestState.Resolved;
            Deliver(call.IsValid ? Read(call.Result) : new(false, default, call.Error));
        };
    }

    static HttpRequestResult<TValue> Read(JToken result)
    {
        // A reply that can't be read becomes a failure with PaseError. It isn't sent again, since
        // retries are decided before the reading.
        try
        {
            var response = ServiceBusCaller.AsyncService.Convert<TResponse>(result);
            string text = response is JToken token ? Json.TextOf(token) : response?.ToString();
            return new(true, string.IsNullOrEmpty(text) ? default : Json.Read<TValue>(text), default);
        }
        catch (Exception e)
        {
            return new(false, default, new() { code = ServiceBusCaller.ErrorCode.PaseError, msg = e.Message, tips = e.StackTrace, result = result });
        }
    }

    void Deliver(HttpRequestResult<TValue> result) => _callbacks?.Invoke(result);
}

[Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
public class HttpRequestListener<TValue>(string path, int maxRetryCount) : HttpRequestListener<TValue, JObject>(path, maxRetryCount);

public class HttpValuePlaceholder;

/// <summary>For requests whose value nobody reads.</summary>
[Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
public class HttpRequestListener(string path, int maxRetryCount) : HttpRequestListener<HttpValuePlaceholder, JObject>(path, maxRetryCount);
