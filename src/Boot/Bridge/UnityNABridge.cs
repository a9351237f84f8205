using System;
using System.Collections.Generic;
using AppBoot;
using Engine;
using framework.common;

/// <summary>The one bridge to the host: owns the buses and checks that everything passes on the main thread.</summary>
public class UnityNABridge : Singleton<UnityNABridge>
{
    /// <summary>Texts to the host wait in the queue for the development relay.</summary>
    public static bool isDebug;

    static UnityNABridge() => TestReset.Register(static () => isDebug = false);

    readonly Queue<string> messages = new();
    ServiceBus serviceBus;
    EventBus eventBus;
    volatile bool released;

    UnityNABridge() { }

    /// <summary>Null once released.</summary>
    public ServiceBus ServiceBus => released ? null : serviceBus ??= new ServiceBus(SendInvoke);

    /// <summary>Null once released.</summary>
    public EventBus EventBus => released ? null : eventBus ??= new EventBus(ServiceBus);

    public Queue<string> GetMessages => messages;

    public void AddNativeService(string name, ServiceBusCaller.CoroutineService service) => ServiceBus?.Register(name, service);
    public void RemoveNativeService(string name) => ServiceBus?.RemoveRegister(name);
    public void AddNativeEvent(string name, EventBus.EventHandler handler) => EventBus?.Add(name, handler);
    public void RemoveNativeEvent(string name, EventBus.EventHandler handler) => EventBus?.Remove(name, handler);

    public void SendInvoke(string text)
    {
        if (released)
            return;
        if (isDebug)
        {
            lock (messages)
                messages.Enqueue(text);
            return;
        }
        if (EnsureMainThreadOrLogException("UnityNABridge.SendInvoke"))
            PontixPipe.DoInvoke(text);
        else
            MainThreadCaller.Put(() => SendInvoke(text));
    }

    public void NativeCallUnity(string text)
    {
        if (released)
            return;
        if (EnsureMainThreadOrLogException("UnityNABridge.NativeCallUnity"))
            ServiceBus.Incomming(text);
        else
            MainThreadCaller.Put(() => NativeCallUnity(text));
    }

    public void Update(float deltaTime)
    {
        Errand.Begin();
        if (!released)
            serviceBus?.Update();
    }

    /// <summary>There is no way back.</summary>
    public void Release() => released = true;

    public static bool EnsureMainThreadOrLogException(string context)
    {
        if (MainThread.IsCurrent)
            return true;
        Log.Exception(new InvalidOperationException(
            $"[EnsureMainThreadOrLogException][{context}]{Environment.CurrentManagedThreadId} != {MainThread.Id}"));
        return false;
    }
}
