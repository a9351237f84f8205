/*
 * Gives features static access to the one UnityNABridge instance. Calls and events go out through
 * its ServiceBus and EventBus, registrations and the host's texts go to the bridge itself. Sending
 * tolerates a missing bus: a service call then returns null and an event is dropped without a
 * word.
 */
using System;
using Engine;
using framework.common;

/// <summary>How features reach the host.</summary>
public static class NativeManager
{
    /// <summary>
    /// Shown by the compiler as LIFE1 where a feature registers by hand and so must also remove by
    /// hand.
    /// </summary>
    const string Forgettable = "Life.Serve and Life.HearHost take it back by themselves";

    /// <summary>Null when a name is empty or the bridge is gone.</summary>
    public static ServiceBusCaller.AsyncService SendNativeService(string service, string action, object param = null, object options = null)
    {
        if (string.IsNullOrEmpty(service) || string.IsNullOrEmpty(action))
        {
            YLog.Error($"Send to Native, service or action IsNullOrEmpty, service: {service}, action: {action}");
            return null;
        }
        // Null parameters and options go out as empty strings.
        return UnityNABridge.Instance.ServiceBus?.CallService(service, action, param ?? "", options ?? "");
    }

    public static void SendNativeEvent(string name, object body = null) => UnityNABridge.Instance.EventBus?.Send(name, body);

    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddNativeService(string name, ServiceBusCaller.CoroutineService service) => UnityNABridge.Instance.AddNativeService(name, service);
    public static void RemoveNativeService(string name) => UnityNABridge.Instance.RemoveNativeService(name);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddNativeEvent(string name, EventBus.EventHandler handler) => UnityNABridge.Instance.AddNativeEvent(name, handler);
    public static void RemoveNativeEvent(string name, EventBus.EventHandler handler) => UnityNABridge.Instance.RemoveNativeEvent(name, handler);

    public static void NativeCallUnity(string text) => UnityNABridge.Instance.NativeCallUnity(text);

    /// <summary>
    /// Hands the frame's time step on to the bridge.
    /// </summary>
    public static void Update() => UnityNABridge.Instance.Update(Time.Delta);

    /// <summary>
    /// Tells the host that this side has started. It is an event, so no answer confirms it.
    /// </summary>
    public static void Init() => SendNativeEvent("UnityInitFinish");
}
