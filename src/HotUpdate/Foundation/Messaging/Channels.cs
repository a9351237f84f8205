/*
 * Keeps the listener tables of the bus and the operations they share. Each channel calls Open once
 * for its table, then passes that table to Add, Remove and Dump. The registry of open tables gives
 * each a name and lets Unheard search the others when a broadcast found nobody.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;

/// <summary>What the channels of the bus have in common: one table of listeners each, open as long as the process runs.</summary>
static class Channels
{
    static readonly List<(IDictionary Listeners, string Name)> all = [];

    public static Dictionary<int, T> Open<T>(string name)
    {
        var listeners = new Dictionary<int, T>();
        all.Add((listeners, name));
        // Only the entries are cleared; the table stays registered, since the channel holds on to
        // it for good.
        TestReset.Register(listeners.Clear);
        return listeners;
    }

    /// <summary>
    /// Combine makes a new delegate, so a broadcast already running keeps its old list. A handler
    /// added twice is called twice. It also accepts the null that Remove may have left.
    /// </summary>
    public static void Add<T>(Dictionary<int, T> channel, int id, T handler) where T : Delegate =>
        channel[id] = channel.TryGetValue(id, out var listeners) ? (T)Delegate.Combine(listeners, handler) : handler;

    /// <summary>
    /// False only when the id has never had an entry. Taking away the last handler stores null and
    /// keeps the key, so readers must test for both; a handler that was not in the list still gives
    /// true.
    /// </summary>
    public static bool Remove<T>(Dictionary<int, T> channel, int id, T handler) where T : Delegate
    {
        if (!channel.TryGetValue(id, out var listeners))
            return false;
        channel[id] = (T)Delegate.Remove(listeners, handler);
        return true;
    }

    public static void ReportMissing(int id) =>
        YLog.Error($"Attempting to remove listener with for event type {id} but current listener is null.{id}");

    /// <summary>Tells a developer who broadcast with the wrong types. Costs nothing unless someone reads debug texts.</summary>
    public static void Unheard(IDictionary channel, int id)
    {
        if (Log.DebugSink == null)
            return;
        // If 7 is broadcast with an int while its listener takes a string, Messenger<Int32> finds
        // nobody and this names Messenger<String>. The null test passes over ids whose listeners
        // have all gone.
        foreach (var (listeners, name) in all)
            if (listeners != channel && listeners.Contains(id) && listeners[id] != null)
                YLog.Debug($"Message {id} reached nobody on {NameOf(channel)}, but {name} has listeners for it");
    }

    public static string Dump<T>(Dictionary<int, T> channel) where T : Delegate
    {
        var text = Header(channel);
        foreach (var (id, listeners) in channel)
        {
            text.Append(id).AppendLine(": -----------------");
            Members(text, listeners);
        }
        return text.ToString();
    }

    public static string Dump<T>(Dictionary<int, List<T>> channel) where T : Delegate
    {
        var text = Header(channel);
        foreach (var (id, listeners) in channel)
        {
            text.Append(id).AppendLine(": -----------------");
            foreach (var listener in listeners)
                Members(text, listener);
        }
        return text.ToString();
    }

    static StringBuilder Header(IDictionary channel) => new StringBuilder(10240).AppendLine(NameOf(channel));

    static string NameOf(IDictionary channel) => all.Find(c => c.Listeners == channel).Name;

    static void Members(StringBuilder text, Delegate listeners)
    {
        if (listeners == null)
            return;
        // A static method has no target and is shown as "null".
        foreach (var member in listeners.GetInvocationList())
            text.Append(member.Target?.ToString() ?? "null").Append(" -> ").AppendLine(member.Method.Name);
    }
}
