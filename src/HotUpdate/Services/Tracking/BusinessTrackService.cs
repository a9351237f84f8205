/*
 * Passes tracking events on to the host's "StaticService" over the service bus. Each public method
 * picks an action name and lands in Call, either directly or through Send, which first packs the
 * event name and its parameters into one map. Nothing is stored or retried here. When the bridge
 * has no ServiceBus, the call comes back as null and the event is dropped.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

/// <summary>The host's statistics.</summary>
public static class BusinessTrackService
{
    const string Service = "StaticService";

    public static ServiceBusCaller.AsyncService SendTrackMessage(string eventName, object parameters) => Send("track", eventName, parameters);

    public static void SendAfTrackMessage(string eventName, object parameters) => Send("afTrack", eventName, parameters);

    public static void SendFirebaseTrackMessage(string eventName, object parameters) => Send("fbaTrack", eventName, parameters);

    /// <summary>Events as maps of "event" and "params". False when there is no host to take them.</summary>
    public static bool SendFirebaseTrackMultipleMessage(List<Dictionary<string, object>> list, Action<bool> callback = null)
    {
        // The whole list travels in one call under "fbaList", with the same action as a single
        // event but without "event" and "params".
        var call = Call("fbaTrack", new() { ["fbaList"] = list });
        // Without a host the callback is not attached and never runs, so only the returned false
        // tells the caller.
        if (call != null && callback != null)
            call.completed += () => callback(call.IsValid);
        return call != null;
    }

    public static void SendTrackTimerStart(string eventName, Action<JToken> success = null, Action<ServiceBusCaller.RemoteError> failed = null) =>
        Call("trackTimerStart", new() { ["event"] = eventName })?.AddCallback(success, failed);

    public static void SendTrackTimerPause(string eventName) => Call("trackTimerPause", new() { ["event"] = eventName });

    public static void SendTrackTimerResume(string eventName) => Call("trackTimerResume", new() { ["event"] = eventName });

    public static void SendTrackTimerEnd(string eventOrTrackId, object parameters) => Send("trackTimerEnd", eventOrTrackId, parameters);

    /// <summary>
    /// Null parameters go out as "", so "params" is in the map either way.
    /// </summary>
    static ServiceBusCaller.AsyncService Send(string action, string eventName, object parameters) =>
        Call(action, new() { ["event"] = eventName, ["params"] = parameters ?? "" });

    static ServiceBusCaller.AsyncService Call(string action, Dictionary<string, object> parameters) =>
        UnityNABridge.Instance.ServiceBus?.CallService(Service, action, parameters, "");
}
