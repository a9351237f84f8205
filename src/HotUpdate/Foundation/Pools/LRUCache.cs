/*
 * Pairs a dictionary with a linked list, so a key finds its node at once and the node can be moved
 * or unlinked without a search. Reads and writes put the node in front, which leaves the least
 * recently used at the back, where Put has MakeRoom look for something to drop once the capacity
 * is reached. Both collections must hold the same entries, so whatever adds or removes in one does
 * so in the other.
 */
using System;
using System.Collections.Generic;

/// <summary>Keeps what was used last. What is in use stays, even beyond the capacity. For the main thread.</summary>
public class LRUCache<TKey, TValue>
{
    class CacheItem
    {
        public TKey Key { get; set; }
        public TValue Value { get; set; }
    }

    readonly int _capacity;
    readonly Dictionary<TKey, LinkedListNode<CacheItem>> _cache;

    // The latest first.
    readonly LinkedList<CacheItem> _list = new();
    Action<TKey, TValue> _onItemRemoved;
    Func<TKey, bool> _isItemInUse;

    public LRUCache(int capacity)
    {
        if (capacity < 1)
            throw new ArgumentException("Capacity must be greater than 0", nameof(capacity));
        _capacity = capacity;
        _cache = new(capacity);
    }

    public int Count => _cache.Count;
    public int Capacity => _capacity;

    /// <summary>Hears of each that leaves, but not of values that are replaced.</summary>
    public void SetOnItemRemovedCallback(Action<TKey, TValue> callback) => _onItemRemoved = callback;

    public void SetIsItemInUseCallback(Func<TKey, bool> predicate) => _isItemInUse = predicate;

    public bool TryGetValue(TKey key, out TValue value)
    {
        value = default;
        if (!_cache.TryGetValue(key, out var node))
            return false;
        MoveToFront(node);
        value = node.Value.Value;
        return true;
    }

    public void Put(TKey key, TValue value)
    {
        if (_cache.TryGetValue(key, out var known))
        {
            known.Value.Value = value;
            MoveToFront(known);
            return;
        }
        if (Count >= _capacity)
            MakeRoom();
        _cache[key] = _list.AddFirst(new CacheItem { Key = key, Value = value });
    }

    void MakeRoom()
    {
        // The bound asks about each entry once at most; without it the loop would never end while
        // all are in use. With c, b, a all in use, each goes to the front in turn and the order
        // ends as it was.
        for (int left = Count; left > 0; left--)
        {
            var oldest = _list.Last;
            if (_isItemInUse?.Invoke(oldest.Value.Key) != true)
            {
                Remove(oldest.Value.Key);
                return;
            }
            MoveToFront(oldest);
        }
        YLog.Warning("[LRUCache] All cached items are in use, cannot remove any item. Cache capacity exceeded.");
    }

    void MoveToFront(LinkedListNode<CacheItem> node)
    {
        // AddFirst throws for a node that still belongs to a list, so it has to be unlinked first.
        _list.Remove(node);
        _list.AddFirst(node);
    }

    public bool Remove(TKey key)
    {
        if (!_cache.Remove(key, out var node))
            return false;
        // Both collections have let go of the entry before the callback runs, so the callback
        // already finds it gone.
        _list.Remove(node);
        _onItemRemoved?.Invoke(key, node.Value.Value);
        return true;
    }

    public void Clear()
    {
        // The entries are still in place while the callback hears of them; it must not use the
        // cache in a way that reorders or changes the list, or the enumeration throws.
        if (_onItemRemoved != null)
            foreach (var item in _list)
                _onItemRemoved(item.Key, item.Value);
        _cache.Clear();
        _list.Clear();
    }
}
