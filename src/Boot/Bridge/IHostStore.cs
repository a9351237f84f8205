/// <summary>The host's own key-value store, which answers at once.</summary>
public interface IHostStore
{
    /// <summary>
    /// Callers get the store from HostEndpoint.Store, which is null until the host sets it and
    /// again after a test reset, so they can't count on it earlier.
    /// </summary>
    void SaveBoolean(string key, bool value);
    void SaveString(string key, string value);
    void SaveFloat(string key, float value);
    void SaveInt(string key, int value);
    void SaveLong(string key, long value);
    bool GetBoolean(string key, bool otherwise);
    string GetString(string key, string otherwise);
    float GetFloat(string key, float otherwise);
    int GetInt(string key, int otherwise);
    long GetLong(string key, long otherwise);
    void DeleteValue(string key);
    void DeleteAll();
}
