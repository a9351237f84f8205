/*
 * Holds the channels of the bus for one, two and three arguments, behind the generic methods of
 * Messenger. The runtime keeps separate static fields for each set of type arguments, so
 * Messenger<int> and Messenger<string> have tables of their own. Storage and diagnostics are left
 * to Channels; each class adds only the call with its typed arguments.
 */
using System;
using System.Collections.Generic;

public static class Messenger<T>
{
    /// <summary>
    /// The name serves for texts only, and two types with the same short name look alike there,
    /// though their tables are separate.
    /// </summary>
    static readonly Dictionary<int, Callback<T>> Dict = Channels.Open<Callback<T>>($"Messenger<{typeof(T).Name}>");

    public static void AddListener(int eventType, Callback<T> handler) => Channels.Add(Dict, eventType, handler);

    /// <summary>
    /// The result is ignored, so removing from an id that never had a listener passes silently
    /// here, while the channels of two and three arguments report it.
    /// </summary>
    public static void RemoveListener(int eventType, Callback<T> handler) => Channels.Remove(Dict, eventType, handler);

    /// <summary>
    /// T is the type at the call, not that of the object: a value held in a variable of a base type
    /// reaches the listeners of that base type.
    /// </summary>
    public static void Broadcast(int eventType, T arg1)
    {
        if (!Dict.TryGetValue(eventType, out var listeners) || listeners == null)
        {
            Channels.Unheard(Dict, eventType);
            return;
        }
        try
        {
            // The delegate was read before the call, so a listener that removes itself or adds
            // another changes the next broadcast, not this one.
            listeners(arg1);
        }
        catch (Exception e)
        {
            YLog.Error($"{e}Messager {eventType}");
        }
    }

    public static new string ToString() => Channels.Dump(Dict);
}

public static class Messenger<T, U>
{
    static readonly Dictionary<int, Callback<T, U>> Dict = Channels.Open<Callback<T, U>>($"Messenger<{typeof(T).Name}, {typeof(U).Name}>");

    public static void AddListener(int eventType, Callback<T, U> handler) => Channels.Add(Dict, eventType, handler);

    public static void RemoveListener(int eventType, Callback<T, U> handler)
    {
        if (!Channels.Remove(Dict, eventType, handler))
            Channels.ReportMissing(eventType);
    }

    public static void Broadcast(int eventType, T arg1, U arg2)
    {
        // The key outlives its last listener with a null value, hence the second test.
        if (!Dict.TryGetValue(eventType, out var listeners) || listeners == null)
        {
            Channels.Unheard(Dict, eventType);
            return;
        }
        try
        {
            listeners(arg1, arg2);
        }
        catch (Exception e)
        {
            YLog.Error($"{e}Messager {eventType}");
        }
    }

    public static new string ToString() => Channels.Dump(Dict);
}

public static class Messenger<T, U, V>
{
    static readonly Dictionary<int, Callback<T, U, V>> Dict =
        Channels.Open<Callback<T, U, V>>($"Messenger<{typeof(T).Name}, {typeof(U).Name}, {typeof(V).Name}>");

    public static void AddListener(int eventType, Callback<T, U, V> handler) => Channels.Add(Dict, eventType, handler);

    public static void RemoveListener(int eventType, Callback<T, U, V> handler)
    {
        if (!Channels.Remove(Dict, eventType, handler))
            Channels.ReportMissing(eventType);
    }

    public static void Broadcast(int eventType, T arg1, U arg2, V arg3)
    {
        if (!Dict.TryGetValue(eventType, out var listeners) || listeners == null)
        {
            Channels.Unheard(Dict, eventType);
            return;
        }
        // The handler lies around the whole chain: if the second of three listeners throws, the
        // third is not called, and the broadcaster goes on as usual.
        try
        {
            listeners(arg1, arg2, arg3);
        }
        catch (Exception e)
        {
            YLog.Error(e, $"Messager {eventType}");
        }
    }

    public static new string ToString() => Channels.Dump(Dict);
}
