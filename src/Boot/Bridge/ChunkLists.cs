using System.Collections.Generic;
using System.Linq;
using framework.common;

/// <summary>Puts cut messages together, by kind and number, since both sides count their own.</summary>
sealed class ChunkLists
{
    const int MostOpen = 64;

    readonly Dictionary<(string Type, string Seq), Open> open = [];
    int opened;

    sealed class Open
    {
        public int Count, Order;
        public readonly SortedList<int, string> Slices = [];
    }

    /// <summary>The whole body once its last chunk is here, else null. A chunk that comes again changes nothing.</summary>
    public string MergeMessages(in SplitMessage chunk)
    {
        var key = (chunk.type, chunk.seq);
        if (chunk.index < 0 || chunk.index >= chunk.count || open.TryGetValue(key, out var list) && list.Count != chunk.count)
        {
            YLog.Error($"invalid message from native! {chunk.type} {chunk.seq}: chunk {chunk.index} of {chunk.count}");
            return null;
        }
        if (!open.TryGetValue(key, out list))
        {
            if (open.Count >= MostOpen)
                DropOldest();
            open.Add(key, list = new Open { Count = chunk.count, Order = opened++ });
        }
        list.Slices.TryAdd(chunk.index, chunk.bodyString);
        if (list.Slices.Count < list.Count)
            return null;
        open.Remove(key);
        return string.Concat(list.Slices.Values);
    }

    void DropOldest()
    {
        var (key, list) = open.MinBy(o => o.Value.Order);
        open.Remove(key);
        YLog.Error($"SafePipeSystem gave up {key.Type} {key.Seq}: {list.Slices.Count} of {list.Count} chunks arrived");
    }
}
