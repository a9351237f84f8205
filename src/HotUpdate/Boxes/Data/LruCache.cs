/*
 * Pairs a dictionary, for finding a key, with a linked list, for the order of use. TryGet and Put
 * both move the entry to the front, so the one to evict is at the back. The two must hold the same
 * entries, so any change goes to both.
 */
using System;
using System.Collections;
using System.Collections.Generic;

/// <summary>Keeps what was used last, and disposes what has to make room.</summary>
public class LruCache<TKey, TValue>(int capacity) : IEnumerable<KeyValuePair<TKey, TValue>> where TValue : IDisposable
{
    class CacheItem
    {
        public TKey Key;
        public TValue Value;
    }

    readonly Dictionary<TKey, LinkedListNode<CacheItem>> lruDict = new(capacity);
    readonly LinkedList<CacheItem> lruList = [];

    public int Count => lruDict.Count;

    public bool TryGet(TKey key, out TValue value)
    {
        bool found = lruDict.TryGetValue(key, out var node);
        if (found)
            Touch(node);
        value = found ? node.Value.Value : default;
        return found;
    }

    public void Put(TKey key, TValue value)
    {
        if (lruDict.TryGetValue(key, out var node))
        {
            // The count stays the same, so nothing is evicted.
            node.Value.Value = value;
            Touch(node);
            return;
        }
        // With room for two, putting A and B, reading A and putting C disposes B.
        if (Count >= capacity && lruList.Last is { } oldest)
        {
            lruList.Remove(oldest);
            lruDict.Remove(oldest.Value.Key);
            oldest.Value.Value.Dispose();
        }
        lruDict[key] = lruList.AddFirst(new CacheItem { Key = key, Value = value });
    }

    void Touch(LinkedListNode<CacheItem> node)
    {
        lruList.Remove(node);
        // The same node goes back in, so the dictionary's reference stays valid.
        lruList.AddFirst(node);
    }

    /// <summary>Disposes nothing.</summary>
    public void Clear()
    {
        lruDict.Clear();
        lruList.Clear();
    }

    /// <summary>What was used last comes first.</summary>
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        // Walking leaves the order alone, but calling TryGet or Put meanwhile changes the list and
        // makes the next step throw.
        foreach (var item in lruList)
            yield return new(item.Key, item.Value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
