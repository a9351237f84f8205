using System;
using System.IO;

/// <summary>Any value as a JSON file of its own.</summary>
public static class CacheStorageUtil
{
    public const string CacheFolder = "DataCache";

    public static T Load<T>(string key, T defaultValue = default)
    {
        try
        {
            string path = PathOf(key);
            return File.Exists(path) ? Json.Read<T>(File.ReadAllText(path)) : defaultValue;
        }
        catch (Exception e)
        {
            YLog.Error($"CacheStorageUtil load failed => {e}");
            return defaultValue;
        }
    }

    public static void Save<T>(string key, T value)
    {
        try
        {
            SafeFile.Write(PathOf(key), Json.Write(value));
        }
        catch (Exception e)
        {
            YLog.Error($"CacheStorageUtil save failed => {e}");
        }
    }

    public static void Delete(string key)
    {
        try
        {
            File.Delete(PathOf(key));
        }
        catch (DirectoryNotFoundException)
        {
            // Nothing was ever kept.
        }
        catch (Exception e)
        {
            YLog.Error($"CacheStorageUtil delete failed => {e}");
        }
    }

    static string PathOf(string key) => Path.Combine(Runtime.PersistentFolder, CacheFolder, key);
}
