using System;
using System.Collections.Generic;

// Messages of the app and of the host.
public sealed partial class Lifetime
{
    // By name, the newest last: a page may open before the one that it replaces has gone.
    static readonly Dictionary<string, List<ServiceBusCaller.CoroutineService>> served = [];

    static Lifetime() => TestReset.Register(served.Clear);

    /// <summary>Listens to the app's bus.</summary>
    public void Hear(int type, Callback handler) =>
        Pair(() => Messenger.AddListener(type, handler), () => Messenger.RemoveListener(type, handler));

    public void Hear<T>(int type, Callback<T> handler) =>
        Pair(() => Messenger.AddListener(type, handler), () => Messenger.RemoveListener(type, handler));

    public void Hear<T, U>(int type, Callback<T, U> handler) =>
        Pair(() => Messenger.AddListener(type, handler), () => Messenger.RemoveListener(type, handler));

    public void Hear<T, U, V>(int type, Callback<T, U, V> handler) =>
        Pair(() => Messenger.AddListener(type, handler), () => Messenger.RemoveListener(type, handler));

    /// <summary>Listens to a component, or to whoever tells by a signal.</summary>
    public void Hear(Signal signal, Action handler) => Pair(() => signal.Add(handler), () => signal.Remove(handler));

    public void Hear<T>(Signal<T> signal, Action<T> handler) => Pair(() => signal.Add(handler), () => signal.Remove(handler));

    /// <summary>Listens to an event of the host.</summary>
    public void HearHost(string name, EventBus.EventHandler handler) =>
        Pair(() => NativeManager.AddNativeEvent(name, handler), () => NativeManager.RemoveNativeEvent(name, handler));

    /// <summary>Serves the host. When several serve a name, the newest that is left answers.</summary>
    public void Serve(string name, ServiceBusCaller.CoroutineService service)
    {
        if (HasEnded)
            return;
        if (!served.TryGetValue(name, out var services))
        {
            served.Add(name, services = []);
            NativeManager.AddNativeService(name, (request, result) => services[^1](request, result));
        }
        services.Add(service);
        undo.Add(() =>
        {
            services.Remove(service);
            if (services.Count > 0)
                return;
            served.Remove(name);
            NativeManager.RemoveNativeService(name);
        });
    }
}
