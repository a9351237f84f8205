/*
 * Forwards each call unchanged to the KeyValueStore it is given, so callers of IHostStore and
 * other users of that store share one set of values. It holds no copy and no state of its own. It
 * doesn't dispose the store either: whoever opened it must keep it open while this is in use.
 */
using Host.Bridge;

namespace Desktop;

/// <summary>The phone app's preferences as the 3D part reaches them.</summary>
sealed class HostStore(KeyValueStore store) : IHostStore
{
    public void SaveBoolean(string key, bool value) => store.SaveBoolean(key, value);
    public void SaveString(string key, string value) => store.SaveString(key, value);
    public void SaveFloat(string key, float value) => store.SaveFloat(key, value);
    public void SaveInt(string key, int value) => store.SaveInt(key, value);
    public void SaveLong(string key, long value) => store.SaveLong(key, value);
    public bool GetBoolean(string key, bool otherwise) => store.GetBoolean(key, otherwise);
    public string GetString(string key, string otherwise) => store.GetString(key, otherwise);
    public float GetFloat(string key, float otherwise) => store.GetFloat(key, otherwise);
    public int GetInt(string key, int otherwise) => store.GetInt(key, otherwise);
    public long GetLong(string key, long otherwise) => store.GetLong(key, otherwise);
    public void DeleteValue(string key) => store.DeleteValue(key);
    public void DeleteAll() => store.DeleteAll();
}
