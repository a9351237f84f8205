/*
 * Lets code ask a question by event id and gather the listeners' answers. Each combination of type
 * arguments has its own static dictionary from id to listeners, so a handler hears only broadcasts
 * made with the same types as its registration. The four messenger classes pass their dictionary
 * to ReturnChannels, which adds, removes and calls. Broadcast appends to a list that the caller
 * supplies, in order of registration.
 */
using System;
using System.Collections.Generic;

public static class ReturnMessenger<R>
{
    static readonly Dictionary<int, List<ReturnCallback<R>>> Dict = Channels.Open<List<ReturnCallback<R>>>($"ReturnMessenger<{typeof(R).Name}>");

    public static void AddListener(int eventType, ReturnCallback<R> handler) => ReturnChannels.Add(Dict, eventType, handler);
    public static void RemoveListener(int eventType, ReturnCallback<R> handler) => ReturnChannels.Remove(Dict, eventType, handler);

    /// <summary>
    /// Walk expects one argument value, so the 0 merely fills that place and the lambda discards
    /// it. The collector isn't emptied first: answers join whatever it already holds.
    /// </summary>
    public static void Broadcast(List<R> collector, int eventType) =>
        ReturnChannels.Walk(Dict, collector, eventType, 0, static (listener, _) => listener());

    public static new string ToString() => Channels.Dump(Dict);
}

public static class ReturnMessenger<R, T>
{
    static readonly Dictionary<int, List<ReturnCallback<R, T>>> Dict = Channels.Open<List<ReturnCallback<R, T>>>($"ReturnMessenger<{typeof(T).Name}>");

    public static void AddListener(int eventType, ReturnCallback<R, T> handler) => ReturnChannels.Add(Dict, eventType, handler);
    public static void RemoveListener(int eventType, ReturnCallback<R, T> handler) => ReturnChannels.Remove(Dict, eventType, handler);

    public static void Broadcast(List<R> collector, int eventType, T arg1) =>
        ReturnChannels.Walk(Dict, collector, eventType, arg1, static (listener, a) => listener(a));

    public static new string ToString() => Channels.Dump(Dict);
}

public static class ReturnMessenger<R, T, U>
{
    static readonly Dictionary<int, List<ReturnCallback<R, T, U>>> Dict =
        Channels.Open<List<ReturnCallback<R, T, U>>>($"ReturnMessenger<{typeof(T).Name}, {typeof(U).Name}>");

    public static void AddListener(int eventType, ReturnCallback<R, T, U> handler) => ReturnChannels.Add(Dict, eventType, handler);
    public static void RemoveListener(int eventType, ReturnCallback<R, T, U> handler) => ReturnChannels.Remove(Dict, eventType, handler);

    /// <summary>
    /// The arguments travel as one tuple, which lets the lambda be static and capture nothing.
    /// </summary>
    public static void Broadcast(List<R> collector, int eventType, T arg1, U arg2) =>
        ReturnChannels.Walk(Dict, collector, eventType, (arg1, arg2), static (listener, a) => listener(a.arg1, a.arg2));

    public static new string ToString() => Channels.Dump(Dict);
}

public static class ReturnMessenger<R, T, U, V>
{
    static readonly Dictionary<int, List<ReturnCallback<R, T, U, V>>> Dict =
        Channels.Open<List<ReturnCallback<R, T, U, V>>>($"ReturnMessenger<{typeof(T).Name}, {typeof(U).Name}, {typeof(V).Name}>");

    public static void AddListener(int eventType, ReturnCallback<R, T, U, V> handler) => ReturnChannels.Add(Dict, eventType, handler);
    public static void RemoveListener(int eventType, ReturnCallback<R, T, U, V> handler) => ReturnChannels.Remove(Dict, eventType, handler);

    public static void Broadcast(List<R> collector, int eventType, T arg1, U arg2, V arg3) =>
        ReturnChannels.Walk(Dict, collector, eventType, (arg1, arg2, arg3), static (listener, a) => listener(a.arg1, a.arg2, a.arg3));

    public static new string ToString() => Channels.Dump(Dict);
}

static class ReturnChannels
{
    public static void Add<T>(Dictionary<int, List<T>> channel, int id, T handler)
    {
        // Duplicates are kept: a handler added twice runs twice and needs two removals.
        if (channel.TryGetValue(id, out var listeners))
            listeners.Add(handler);
        else
            channel.Add(id, [handler]);
    }

    public static void Remove<T>(Dictionary<int, List<T>> channel, int id, T handler)
    {
        if (!channel.TryGetValue(id, out var listeners))
            return;
        // Delegates match by target and method, so a newly written lambda won't remove an earlier
        // one. An unknown handler changes nothing.
        listeners.Remove(handler);
        // Dropping the emptied list keeps the rule that an id in the dictionary has at least one
        // listener.
        if (listeners.Count == 0)
            channel.Remove(id);
    }

    /// <summary>A listener that changes the list it is called from ends the broadcast with an error to the broadcaster.</summary>
    public static void Walk<T, A, R>(Dictionary<int, List<T>> channel, List<R> answers, int id, A arguments, Func<T, A, R> call)
    {
        if (!channel.TryGetValue(id, out var listeners))
            return;
        // The loop's own step lies outside the try, so the enumerator's error about a changed list
        // isn't caught below. This holds even when the last listener makes the change.
        foreach (var listener in listeners)
        {
            try
            {
                var answer = call(listener, arguments);
                // A null collector discards the answers but still runs the listeners. One that
                // throws is logged and adds nothing: if three listeners return 1, throw and return
                // 3, the collector gains 1 and 3, so positions don't identify listeners.
                answers?.Add(answer);
            }
            catch (Exception e)
            {
                YLog.Error($"{e}ReturnMessenger {id}");
            }
        }
    }
}
