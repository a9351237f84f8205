/*
 * Carries protobuf messages in both directions as base64 text under "data" in a JSON object.
 * Incoming requests pass from _OnHandleRequest to _OnHandlePB, which unpacks a CommonMessage and
 * calls the listeners registered for its service and action. Outgoing ones are packed into the
 * same envelope by CallNaPbService. Init must run before requests from the host can arrive; the
 * listeners are kept separately and survive Dispose.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Com.Kivoro.Quorvel.Proto.Base;
using Google.Protobuf;
using Newtonsoft.Json.Linq;

/// <summary>Protobuf messages over the JSON pipe: hands the host's to whoever listens for them, and takes ours to the host.</summary>
public class UnityPbBridgeService : Singleton<UnityPbBridgeService>
{
    public const string ServiceName = "PbToUnityService";
    public const string ActionPb = "commonAction";

    /// <summary>
    /// Keyed by service and action, with all listeners of a key combined into one delegate. A value
    /// may be null once its last listener is gone.
    /// </summary>
    readonly Dictionary<string, Action<PBResult>> _listeners = [];

    public class PBResult
    {
        /// <summary>The message, not yet parsed.</summary>
        public ByteString ByteString;

        /// <summary>To answer, set its value to <see cref="ReturnPBResultToNA"/>.</summary>
        public ServiceBusCaller.Result Result;
    }

    public void Init() => NativeManager.AddNativeService(ServiceName, _OnHandleRequest);

    public void Dispose() => NativeManager.RemoveNativeService(ServiceName);

    [Obsolete("Life.HearPb takes the listener back by itself", DiagnosticId = "LIFE1")]
    public void RegisterPbListener(string serviceName, string action, Action<PBResult> listener)
    {
        string key = Key(serviceName, action);
        // Adding to a missing or null entry gives just the listener. Registering the same one
        // twice makes it run twice.
        _listeners[key] = _listeners.GetValueOrDefault(key) + listener;
    }

    public void UnRegisterPbListener(string serviceName, string action, Action<PBResult> listener)
    {
        string key = Key(serviceName, action);
        // Takes away one registration of an equal delegate, so pass the same method and target as
        // when registering. Removing the last one leaves null, which the call in _OnHandlePB
        // skips.
        if (_listeners.TryGetValue(key, out var all))
            _listeners[key] = all - listener;
    }

    /// <summary>The callback gets the answer's bytes; an answer without any never reaches it.</summary>
    public void CallNaPbService(string serviceName, string action, IMessage message, Action<byte[]> callback = null)
    {
        // The message is wrapped twice: its bytes go into the envelope, and the envelope's bytes
        // become base64. A null message is sent as empty data.
        var envelope = new CommonMessage { ServiceName = serviceName, Action = action, Data = message?.ToByteString() ?? ByteString.Empty };
        NativeManager.SendNativeService("PbService", ActionPb, ReturnPBResultToNA(envelope))?.AddCallback(
            answer =>
            {
                // The answer's data is decoded from base64 only; parsing the bytes is left to the
                // callback. On an error the callback isn't run, only the log is written.
                if (callback != null && Json.TextOf(answer) is { Length: > 0 } text && (string)JObject.Parse(text)["data"] is { Length: > 0 } data)
                    callback(Convert.FromBase64String(data));
            },
            error => YLog.Error($"CallNaPbService:{serviceName}:{action}--Response: Error:{error.msg}"));
    }

    /// <summary>
    /// Null and a message without any set fields both give an empty string, since the latter
    /// serialises to zero bytes.
    /// </summary>
    public static JObject ReturnPBResultToNA(IMessage message) => new() { ["data"] = message?.ToByteString().ToBase64() ?? "" };

    IEnumerator _OnHandleRequest(ServiceBusCaller.Request request, ServiceBusCaller.Result result)
    {
        // The parameters may come as a JSON object or as text that holds one; both end as an
        // object.
        var parameters = request.param as JObject ?? JObject.Parse(Json.TextOf(request.param));
        if (request.action == ActionPb)
            _OnHandlePB((string)parameters["data"], result);
        // Makes the method an iterator: its body runs when the enumerator is first stepped, not
        // when the method is called, and is finished within that step.
        yield break;
    }

    void _OnHandlePB(string data, ServiceBusCaller.Result result)
    {
        var message = CommonMessage.Parser.ParseFrom(Convert.FromBase64String(data));
        // Several listeners for one key share the same Result. Without a listener nothing is
        // invoked.
        _listeners.GetValueOrDefault(Key(message.ServiceName, message.Action))?.Invoke(new() { ByteString = message.Data, Result = result });
    }

    /// <summary>
    /// "Chat" and "open" give "Chat_open"; registering, removing and dispatching must all build the
    /// key here to meet.
    /// </summary>
    static string Key(string serviceName, string action) => serviceName + "_" + action;
}
