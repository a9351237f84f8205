/*
 * Sends protobuf messages as text inside ordinary requests and unpacks the typed replies.
 * CommonHttpPbRequestWithResult returns a wait at once; when the call completes, TryRead decodes
 * the envelope and the message in it, and the wait gets the message, the server's envelope or an
 * empty error. CommonHttpPbRequest builds on that wait, showing the server's reason to the user
 * and reducing the error to a text.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using Google.Protobuf;
using Newtonsoft.Json.Linq;
using Kivoro.Base.Protobuf;

namespace DovFramework;

// Requests to the servers that speak protobuf.
public static partial class HttpUtility
{
    /// <summary>The family of servers that a path belongs to.</summary>
    public enum ApiServiceType { Common, Ludo, Median, KTV }

    /// <summary>
    /// Goes out as a number, so order matters: Http is 0, Tcp 1.
    /// </summary>
    public enum RequestMethod { Http, Tcp }

    const int Succeeded = 1;

    /// <summary>The error is the server's own envelope; null when there is none. A success may come without a message.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T, Result> CommonHttpPbRequestWithResult<T>(string path, IMessage requestPb, ApiServiceType apiServiceType = ApiServiceType.Common, RequestMethod requestMethod = RequestMethod.Http)
        where T : class, IMessage, new()
    {
        NativeUtil.LogService($"[HttpService]-[PBRequest]: [apiServiceType]={apiServiceType}\n[requestMethod]={requestMethod}\n[url]={path}\n[params]={requestPb}");
        // Base64 makes the binary message fit into a string value of the body.
        var body = new Dictionary<string, object> { ["pbString"] = requestPb.ToByteString().ToBase64() };
        var call = HttpRequest.HttpServicePbRequest("POST", path, (int)apiServiceType, (int)requestMethod, body, TimeoutSeconds);
        var wait = new CallbackWaitResult<T, Result>();
        call.completed += () =>
        {
            // Has to precede the look at the code, because only a true return guarantees an
            // envelope. Exactly one of the three branches then settles the wait.
            if (!TryRead<T>(call, out var result, out var message))
            {
                YLog.Error("PB Http Error: path=>" + path + " " + (call.Result is null or { Type: JTokenType.Null } ? "" : Json.Write(call.Result)));
                wait.SetError();
            }
            else if (result.Code != Succeeded)
            {
                wait.SetError(result);
            }
            else
            {
                wait.SetResult(message);
            }
        };
        return wait;
    }

    /// <summary>
    /// True means that the envelope could be read, not that the request succeeded: a refusal
    /// returns true with a null message, as does a success without data. False stands for an
    /// invalid call, a missing or unreadable reply, or a payload of another type; the out values
    /// are then not to be used.
    /// </summary>
    static bool TryRead<T>(ServiceBusCaller.AsyncService call, out Result result, out T message) where T : class, IMessage, new()
    {
        result = null;
        message = null;
        if (!call.IsValid || call.Result == null)
            return false;
        try
        {
            result = Result.Parser.ParseFrom(Convert.FromBase64String((string)call.Result["pbResult"]));
            if (result.Code != Succeeded || result.Data == null)
                return true;
            message = new T();
            // The envelope names its payload's type, and GetTypeName takes the part after the last
            // slash, as Name in prefix/Name. Protobuf matches fields by number, so without this
            // check the bytes of another type could be read into T unnoticed.
            if (Google.Protobuf.WellKnownTypes.Any.GetTypeName(result.Data.TypeUrl) != message.Descriptor.FullName)
                return false;
            message.MergeFrom(result.Data.Value);
            return true;
        }
        catch (Exception e)
        {
            // Swallowed so that the completion handler goes on and ends the wait with an error;
            // otherwise it would stay open.
            YLog.Debug($"{e}");
            return false;
        }
    }

    /// <summary>Shows the user what the server says against it.</summary>
    [Obsolete(HttpRequest.Other, DiagnosticId = "ASK1")]
    public static ICallbackWaitResult<T> CommonHttpPbRequest<T>(string path, IMessage requestPb, ApiServiceType apiServiceType = ApiServiceType.Common, RequestMethod requestMethod = RequestMethod.Http)
        where T : class, IMessage, new() =>
        CommonHttpPbRequestWithResult<T>(path, requestPb, apiServiceType, requestMethod).MapResult(message => message, (Result error) =>
        {
            // The reason is a language key, not a finished text. A failure without an envelope has
            // none and shows nothing.
            if (!string.IsNullOrEmpty(error?.Reason))
                UIManager.Instance.ShowMessageWithKey(LanguageManager.Instance.GetX7FLanguage(error.Reason));
            // A wait without an error counts as a success.
            return error?.Msg ?? "";
        });
}
