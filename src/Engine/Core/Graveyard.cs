using System.Collections.Generic;

namespace Engine;

/// <summary>Objects that are destroyed at the end of a frame.</summary>
static class Graveyard
{
    static readonly List<(EngineObject Object, double At)> waiting = [];
    static readonly List<EngineObject> due = [];

    public static void Bury(EngineObject o, float delay) => waiting.Add((o, delay > 0 ? Time.Now + delay : double.MinValue));

    public static void Run()
    {
        // Destroy callbacks may bury more; those go in the same frame.
        while (true)
        {
            for (int i = 0, kept = 0; i <= waiting.Count; i++)
            {
                if (i == waiting.Count)
                {
                    waiting.RemoveRange(kept, i - kept);
                    break;
                }
                if (waiting[i].At <= Time.Now)
                    due.Add(waiting[i].Object);
                else
                    waiting[kept++] = waiting[i];
            }
            if (due.Count == 0)
                return;
            foreach (var o in due)
                EngineObject.DestroyNow(o);
            due.Clear();
        }
    }
}
