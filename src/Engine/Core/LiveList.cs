using System.Collections.Generic;

namespace Engine;

/// <summary>Something that knows its place in a list without order, so that it can leave at once.</summary>
interface ILive
{
    /// <summary>-1 while it is in none.</summary>
    int Place { get; set; }
}

static class LiveList
{
    public static void Enter<T>(this List<T> live, T item) where T : ILive
    {
        item.Place = live.Count;
        live.Add(item);
    }

    public static void Leave<T>(this List<T> live, T item) where T : ILive
    {
        if (item.Place < 0)
            return;
        var last = live[^1];
        live[item.Place] = last;
        last.Place = item.Place;
        live.RemoveAt(live.Count - 1);
        item.Place = -1;
    }
}
