/*
 * Offers a dictionary over two parallel arrays, which are the form that gets authored and copied.
 * The real dictionary is built from the arrays on first access and answers all reads from then on.
 * Each change goes to the dictionary first and then rewrites both arrays through Store, so the two
 * forms stay in step.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

/// <summary>Base of the dictionaries that templates can fill.</summary>
public abstract class SerializableDictionaryBase
{
    protected SerializableDictionaryBase() { }

    /// <summary>Wraps a value that a template can't hold directly.</summary>
    public abstract class Storage
    {
        protected Storage() { }
    }

    protected class Dictionary<TKey, TValue> : System.Collections.Generic.Dictionary<TKey, TValue>
    {
        public Dictionary() { }

        public Dictionary(IDictionary<TKey, TValue> other) : base(other) { }
    }
}

/// <summary>Authored as two lists of the same length, used as a dictionary.</summary>
[Serializable]
public class SerializableDictionary<TKey, TValue> : SerializableDictionaryBase, IEnumerable<KeyValuePair<TKey, TValue>>
{
    public TKey[] m_keys = [];
    public TValue[] m_values = [];

    [Runtime] Dictionary<TKey, TValue> m_dict;

    /// <summary>
    /// Zip stops at the shorter array, so three keys with two values give two entries. A null or
    /// repeated key throws here, at first access. Once built, the dictionary no longer notices
    /// changes made directly to the arrays.
    /// </summary>
    Dictionary<TKey, TValue> Entries => m_dict ??= new(m_keys.Zip(m_values).ToDictionary(p => p.First, p => p.Second));

    public int Count => Entries.Count;
    public ICollection<TKey> Keys => Entries.Keys;
    public ICollection<TValue> Values => Entries.Values;

    public TValue this[TKey key]
    {
        get => Entries[key];
        set
        {
            Entries[key] = value;
            Store();
        }
    }

    public bool ContainsKey(TKey key) => Entries.ContainsKey(key);

    public bool TryGetValue(TKey key, out TValue value) => Entries.TryGetValue(key, out value);

    public void Add(TKey key, TValue value)
    {
        // Throws for a key that is already there, before the arrays are touched; the indexer
        // overwrites instead.
        Entries.Add(key, value);
        Store();
    }

    public bool Remove(TKey key)
    {
        bool removed = Entries.Remove(key);
        Store();
        return removed;
    }

    public void Clear()
    {
        Entries.Clear();
        Store();
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => Entries.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    // Copies of a template's objects take the lists along.
    void Store()
    {
        // Both arrays are made anew from the same unchanged dictionary, which keeps key and value
        // at the same index. This costs a full copy per change.
        m_keys = [.. Entries.Keys];
        m_values = [.. Entries.Values];
    }
}
