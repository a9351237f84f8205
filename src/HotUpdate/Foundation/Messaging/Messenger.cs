using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

/// <summary>
/// The app-wide bus: listeners of an id run at once, inside the broadcast. Every list of argument types is a channel of its own,
/// so a broadcast reaches only listeners of exactly its types. A listener that throws ends its broadcast.
/// </summary>
public static partial class Messenger
{
    const string Forgettable = "Life.Hear takes the listener back by itself";

    static readonly Dictionary<int, Callback> Dict = Channels.Open<Callback>("Messenger");

    // A lambda like () => count++ has a value, but is no answering listener.
    [OverloadResolutionPriority(1)]
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener(int eventType, Callback handler) => Channels.Add(Dict, eventType, handler);

    [OverloadResolutionPriority(1)]
    public static void RemoveListener(int eventType, Callback handler) => Channels.Remove(Dict, eventType, handler);

    /// <summary>Stays true once the id has had a listener.</summary>
    public static bool HasReceiver(int eventType) => Dict.ContainsKey(eventType);

    public static void Broadcast(int eventType)
    {
        if (!Dict.TryGetValue(eventType, out var listeners) || listeners == null)
        {
            Channels.Unheard(Dict, eventType);
            return;
        }
        try
        {
            listeners();
        }
        catch (Exception e)
        {
            YLog.Error($"{e}Messager {eventType}");
        }
    }

    public static new string ToString() => Channels.Dump(Dict);

    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<T>(int msgType, Callback<T> t) => Messenger<T>.AddListener(msgType, t);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<T, U>(int msgType, Callback<T, U> t) => Messenger<T, U>.AddListener(msgType, t);
    [Obsolete(Forgettable, DiagnosticId = "LIFE1")]
    public static void AddListener<T, U, V>(int msgType, Callback<T, U, V> t) => Messenger<T, U, V>.AddListener(msgType, t);

    public static void RemoveListener<T>(int msgType, Callback<T> t) => Messenger<T>.RemoveListener(msgType, t);
    public static void RemoveListener<T, U>(int msgType, Callback<T, U> t) => Messenger<T, U>.RemoveListener(msgType, t);
    public static void RemoveListener<T, U, V>(int msgType, Callback<T, U, V> t) => Messenger<T, U, V>.RemoveListener(msgType, t);

    public static void Broadcast<T>(int msgType, T arg1) => Messenger<T>.Broadcast(msgType, arg1);
    public static void Broadcast<T, U>(int msgType, T arg1, U arg2) => Messenger<T, U>.Broadcast(msgType, arg1, arg2);
    public static void Broadcast<T, U, V>(int msgType, T arg1, U arg2, V arg3) => Messenger<T, U, V>.Broadcast(msgType, arg1, arg2, arg3);
}
