/// <summary>Values that the host can read too.</summary>
public static class SharePreferenceBridge
{
    /// <summary>
    /// Looked up at each access and not kept, so a store that is set later is picked up. Every
    /// method here goes through it and throws while there is none, unlike those of SharePreference.
    /// </summary>
    static IHostStore Store => HostEndpoint.Store ?? throw new System.InvalidOperationException("no host store");

    /// <summary>
    /// The value goes on in its own type; SharePreference would turn a boolean into an integer and
    /// a long into text.
    /// </summary>
    public static void SaveBoolean(string key, bool value) => Store.SaveBoolean(key, value);
    public static void SaveString(string key, string value) => Store.SaveString(key, value);
    public static void SaveFloat(string key, float value) => Store.SaveFloat(key, value);
    public static void SaveInt(string key, int value) => Store.SaveInt(key, value);
    public static void SaveLong(string key, long value) => Store.SaveLong(key, value);

    /// <summary>
    /// The fallback is handed to the store and doesn't help when the store itself is absent: that
    /// still throws.
    /// </summary>
    public static bool GetBoolean(string key, bool otherwise = false) => Store.GetBoolean(key, otherwise);
    public static string GetString(string key, string otherwise = "") => Store.GetString(key, otherwise);
    public static float GetFloat(string key, float otherwise = 0) => Store.GetFloat(key, otherwise);
    public static int GetInt(string key, int otherwise = 0) => Store.GetInt(key, otherwise);
    public static long GetLong(string key, long otherwise = 0) => Store.GetLong(key, otherwise);

    /// <summary>
    /// Concerns the host's store alone; a value under the same key in SharePreference stays.
    /// </summary>
    public static void DeleteValue(string key) => Store.DeleteValue(key);
    public static void DeleteAll() => Store.DeleteAll();
}
