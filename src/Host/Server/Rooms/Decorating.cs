using System.Collections.Concurrent;

namespace Host.Server.Rooms;

/// <summary>Who of two is at their room just now: from when they begin until they save, give up or go.</summary>
public sealed class Decorating(ServerTools tools)
{
    /// <summary>Whose program ended meanwhile doesn't keep the other from it for ever.</summary>
    const long Longest = 20 * 60_000;

    readonly ConcurrentDictionary<string, (string User, long Since)> busy = new();

    /// <returns>False while the other one is at it.</returns>
    public bool Begin(string space, string user)
    {
        if (busy.TryGetValue(space, out var other) && other.User != user && tools.NowMs - other.Since < Longest) return false;
        busy[space] = (user, tools.NowMs);
        return true;
    }

    public void End(string space, string user)
    {
        if (busy.TryGetValue(space, out var one) && one.User == user) busy.TryRemove(space, out _);
    }
}
