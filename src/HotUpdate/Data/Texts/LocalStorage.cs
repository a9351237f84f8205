/*
 * Keeps small values on the device by key, on top of Preferences. Ints, floats and texts go there
 * directly, a bool is kept as an int, and longs and objects are kept as text. A value has to be
 * read in the form it was written in, since nothing stored tells its type.
 */
using System;
using System.Globalization;
using Engine;

namespace DovFramework;

/// <summary>What features keep on the device. Reading never fails: what is absent or unreadable is the default.</summary>
public static class LocalStorage
{
    public static int GetInt(string key, int defaultValue = 0) => Preferences.GetInt(key, defaultValue);
    public static void SetInt(string key, int value) => Preferences.SetInt(key, value);

    public static float GetFloat(string key, float defaultValue = 0) => Preferences.GetFloat(key, defaultValue);
    public static void SetFloat(string key, float value) => Preferences.SetFloat(key, value);

    /// <summary>
    /// Just 1 counts as true. Another stored number is false even when the default is true.
    /// </summary>
    public static bool GetBool(string key, bool defaultValue = false) => Preferences.GetInt(key, defaultValue ? 1 : 0) == 1;
    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    /// <summary>
    /// Kept as text and read with the same invariant culture that SetLong writes with, so the
    /// device's language doesn't matter. Text that is no number gives the default.
    /// </summary>
    public static long GetLong(string key, int defaultValue = 0) =>
        long.TryParse(Preferences.GetText(key, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : defaultValue;

    public static void SetLong(string key, long value) => Preferences.SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public static string GetString(string key, string defaultValue = "") => Preferences.GetText(key, defaultValue);
    public static void SetString(string key, string value) => Preferences.SetText(key, value);

    public static T GetObject<T>(string key, T defaultValue = default)
    {
        string text = Preferences.GetText(key, "");
        if (string.IsNullOrEmpty(text))
            return defaultValue;
        // Text that no longer fits T, say after a change of the class, gives the default. It stays
        // stored until it is set or deleted.
        try
        {
            return Json.Read<T>(text);
        }
        catch (Exception)
        {
            return defaultValue;
        }
    }

    public static void SetObject(string key, object value) => Preferences.SetText(key, Json.Write(value));

    /// <summary>
    /// Tells that something is stored, not that it can be read: GetObject may still return its
    /// default.
    /// </summary>
    public static bool Contains(string key) => Preferences.Has(key);
    public static void Delete(string key) => Preferences.Delete(key);
    public static void DeleteAll() => Preferences.DeleteAll();
    /// <summary>Nothing is left to do: every value is written when it is set.</summary>
    public static void Save() { }
}
