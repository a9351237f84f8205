/*
 * Keeps key and value pairs in a plain list, in the order in which they were added, and finds a
 * key by searching that list. TryAdd is the only place that appends, and it refuses a key already
 * present, so keys stay unique. Each lookup costs a walk through the list.
 */
using System;
using System.Collections;
using System.Collections.Generic;

/// <summary>A small list of entries that are also found by their keys. Setting an entry anew moves it to the end.</summary>
public class OrderedDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : IComparable<TKey>
{
    readonly List<KeyValuePair<TKey, TValue>> _list = [];

    public TValue this[TKey key]
    {
        get => IndexOf(key) is var at and >= 0 ? _list[at].Value : throw new KeyNotFoundException($"Key '{key}' not found.");
        set
        {
            // Add throws for a key that is present, so the old entry has to go first. Setting a in
            // a, b, c gives b, c, a.
            Remove(key);
            Add(key, value);
        }
    }

    public int Count => _list.Count;

    /// <summary>Copies, as the values are.</summary>
    public IEnumerable<TKey> Keys => _list.ConvertAll(pair => pair.Key);

    public IEnumerable<TValue> Values => _list.ConvertAll(pair => pair.Value);

    public void Add(TKey key, TValue value)
    {
        if (!TryAdd(key, value))
            throw new ArgumentException($"An element with the same key '{key}' already exists.");
    }

    public bool TryAdd(TKey key, TValue value)
    {
        if (ContainsKey(key))
            return false;
        _list.Add(new(key, value));
        return true;
    }

    /// <summary>
    /// Keys are the same when they compare as 0, whatever their Equals says. A missing key gives
    /// -1.
    /// </summary>
    public int IndexOf(TKey key) => _list.FindIndex(pair => Comparer<TKey>.Default.Compare(pair.Key, key) == 0);

    public bool Remove(TKey key)
    {
        int at = IndexOf(key);
        if (at >= 0)
            _list.RemoveAt(at);
        return at >= 0;
    }

    public bool ContainsKey(TKey key) => IndexOf(key) >= 0;

    public void Clear() => _list.Clear();

    /// <summary>An empty pair while there is none at all.</summary>
    public KeyValuePair<TKey, TValue> ElementAt(int index) => _list.Count == 0 ? default : _list[index];

    /// <summary>
    /// Runs over the live list, so a change during a foreach makes it throw; Keys and Values don't
    /// have this limit.
    /// </summary>
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => _list.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
