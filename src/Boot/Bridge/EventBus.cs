/*
 * Carries named events over a ServiceBus in both directions. Send posts an event as a service call
 * without a callback; the constructor registers Receive, which finds the handlers by name and
 * calls them with the body. Failures on the way in are logged here and don't reach the bus.
 */
using System;
using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>Named events between host and 3D part, without answers.</summary>
public class EventBus
{
    public delegate void EventHandler(JToken body);

    public struct EventBody
    {
        public string name;
        public object body;
    }

    readonly Dictionary<string, EventHandler> callbacks = [];
    readonly ServiceBus serviceBus;

    public EventBus(ServiceBus serviceBus)
    {
        this.serviceBus = serviceBus;
        serviceBus.Register("unityxevent", new ServiceBusCaller.Event(Receive));
    }

    public void Send(string name, object body) =>
        serviceBus.CallService("xevent", "postEvent", new EventBody { name = name, body = body }, null);

    /// <summary>
    /// A null entry plus a handler is that handler, so the first one needs no special case.
    /// </summary>
    public void Add(string name, EventHandler handler) => callbacks[name] = callbacks.GetValueOrDefault(name) + handler;

    public void Remove(string name, EventHandler handler)
    {
        // Taking out the last handler leaves null under the name, which is why HasKey and Receive
        // test the value and not the key.
        if (callbacks.TryGetValue(name, out var handlers))
            callbacks[name] = handlers - handler;
    }

    public bool HasKey(string name) => callbacks.GetValueOrDefault(name) != null;

    void Receive(ServiceBusCaller.Request request)
    {
        try
        {
            string name = (string)request.param["name"];
            if (callbacks.GetValueOrDefault(name) is not { } handlers)
                return;
            var body = request.param["body"];
            // This is logged, yet the handlers still run and get null.
            if (body == null)
                YLog.Error("EventBus body is null! " + Json.Write(request.param));
            try
            {
                // The handlers form one delegate: if one throws, those added after it miss this
                // event.
                handlers(body);
            }
            catch (Exception e)
            {
                YLog.Error(e, "EventBus");
            }
        }
        catch (Exception e)
        {
            YLog.Error(e, "EventBus Parse");
        }
    }
}
