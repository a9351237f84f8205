using System;
using System.Collections;
using System.Reflection;
using App.Common.Localization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

/// <summary>Where a request of its own class goes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ApiPathAttribute(string path, bool isPost) : Attribute
{
    public string Path => path;
    public bool IsPost => isPost;
}

/// <summary>The answer to a request.</summary>
public class HttpResult;

public interface IHttpReqMsg
{
    event Action OnDone;
    void SendMsg();
}

/// <summary>A request whose public fields are its parameters. The class derived from it has an <see cref="ApiPathAttribute"/>.</summary>
public class HttpReqMsg<T> : IHttpReqMsg where T : class, new()
{
    const double TimeoutSeconds = 10;

    AsyncService pending;

    [JsonIgnore] public Action<T> OnResult;
    [JsonIgnore] public Action<RemoteError> OnError;

    /// <summary>Whenever a request that was sent has ended, well or not.</summary>
    public event Action OnDone;

    [JsonIgnore] public T Result { get; set; }
    [JsonIgnore] public RemoteError Error { get; set; }

    /// <summary>Also while it is on its way; not before it was sent.</summary>
    [JsonIgnore] public bool IsValid => pending?.IsValid == true;

    /// <summary>For what only reads: it is asked until there is an answer.</summary>
    public void Fetch(Lifetime life, Action<Answer<T>> then)
    {
        var to = GetType().GetCustomAttribute<ApiPathAttribute>();
        life.Fetch(to.Path, this, then, to.IsPost);
    }

    public void SendMsg() => DoRequest();

    /// <summary>A routine that ends with the answer.</summary>
    public IEnumerator SendMsgAsync()
    {
        var call = DoRequest();
        while (call?.IsDone == false)
            yield return null;
    }

    public AsyncService DoRequest()
    {
        var to = GetType().GetCustomAttribute<ApiPathAttribute>();
        var call = pending = to.IsPost ? HttpRequest.HttpPostRequest(to.Path, this, TimeoutSeconds) : HttpRequest.HttpGetRequest(to.Path, this, TimeoutSeconds);
        if (call == null)
            Fail(to.Path, new() { code = ServiceBusCaller.ErrorCode.Unknown, msg = "no way to the server" });
        else
            call.completed += () => Complete(to.Path, call);
        return call;
    }

    void Complete(string path, AsyncService call)
    {
        if (!call.IsValid)
        {
            Fail(path, call.Error);
            return;
        }
        try
        {
            Result = call.Result is null or { Type: JTokenType.Null } ? throw new FormatException("a reply without a result") : Json.Read<T>(call.Result);
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            Fail(path, new() { code = ServiceBusCaller.ErrorCode.PaseError, msg = e.Message, tips = LanguageManager.Instance.GetStringForKey("global_networkerrorpage_network_popup_error") });
            return;
        }
        OnDone?.Invoke();
        OnResult?.Invoke(Result);
    }

    void Fail(string path, RemoteError error)
    {
        Error = error;
        YLog.Error($"{path}: {error.code} {error.msg}");
        OnError?.Invoke(error);
        OnDone?.Invoke();
    }
}

/// <summary>One whose answer says nothing more.</summary>
public class HttpReqMsg : HttpReqMsg<HttpResult>;
