using System.Collections;

/// <summary>Things that features leave for each other, for as long as the program runs.</summary>
public class GlobalCacheModule
{
    public readonly Hashtable cache = [];

    public T Get<T>(object key) => cache.ContainsKey(key) ? (T)cache[key] : default;
    public object Get(object key) => cache[key];
    public void Add(object key, object value) => cache[key] = value;
    public void Remove(object key) => cache.Remove(key);
    public void Clear() => cache.Clear();
}

public partial interface IDataManager
{
    GlobalCacheModule GlobalCacheModule { get; }
}

public partial class DataManager
{
    public GlobalCacheModule GlobalCacheModule { get; } = new();
}
