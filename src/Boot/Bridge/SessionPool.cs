using System.Collections.Generic;

/// <summary>Keeps up to a hundred free objects for the next use.</summary>
static class SessionPool<T> where T : class, new()
{
    const int MostFree = 100;
    static readonly Stack<T> free = new();

    public static T New() => free.TryPop(out var session) ? session : new T();

    public static void Delete(T session)
    {
        if (free.Count < MostFree)
            free.Push(session);
    }
}
