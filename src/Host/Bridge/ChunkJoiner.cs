using System.Collections.Generic;
using System.Linq;

namespace Host.Bridge;

/// <summary>Joins the slices of long messages: one slot per index, so that order and repeats don't matter.</summary>
sealed class ChunkJoiner
{
    /// <summary>Slices that one message may have.</summary>
    public const int Most = 256;

    /// <summary>Unfinished messages at a time; the oldest makes room.</summary>
    const int MostOpen = 64;

    /// <summary>Sweeps that an unfinished message survives without a new slice.</summary>
    const int Patience = 5;

    readonly Dictionary<(string Type, string Seq), Unfinished> unfinished = [];
    int opened;

    sealed class Unfinished(int count)
    {
        public readonly string[] Slices = new string[count];
        public int Missing = count, Idle, Order;
    }

    /// <summary>Returns the whole text with the last missing slice, until then null. False when the slice can't belong to the message.</summary>
    public bool Add(string type, string seq, int count, int index, string slice, out string whole)
    {
        whole = null;
        if (count is < 1 or > Most || index < 0 || index >= count || slice == null) return false;
        if (count == 1)
        {
            whole = slice;
            return true;
        }
        if (string.IsNullOrEmpty(seq)) return false;
        if (!unfinished.TryGetValue((type, seq), out var message))
        {
            if (unfinished.Count >= MostOpen) unfinished.Remove(unfinished.MinBy(m => m.Value.Order).Key);
            unfinished.Add((type, seq), message = new Unfinished(count) { Order = opened++ });
        }
        if (message.Slices.Length != count) return false;
        message.Idle = 0;
        if (message.Slices[index] != null) return true;
        message.Slices[index] = slice;
        if (--message.Missing > 0) return true;
        unfinished.Remove((type, seq));
        whole = string.Concat(message.Slices);
        return true;
    }

    /// <summary>Gives up what has waited too long; returns what has stalled and is worth asking for again.</summary>
    public List<(string Type, string Seq)> Sweep()
    {
        foreach (var message in unfinished.Values) message.Idle++;
        foreach (var old in unfinished.Where(m => m.Value.Idle > Patience).Select(m => m.Key).ToList()) unfinished.Remove(old);
        return unfinished.Where(m => m.Value.Idle > 1).Select(m => m.Key).ToList();
    }
}
