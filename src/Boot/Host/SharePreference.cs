/*
 * Typed access to the engine's preferences. Integers, floats and texts are passed through, while
 * booleans are kept as the integers 1 and 0 and longs as text. The types share the keys, so a key
 * should be read by the method that matches the one that saved it.
 */
using System.Globalization;
using Engine;

/// <summary>Values that the 3D part keeps for itself.</summary>
public static class SharePreference
{
    public static void SaveBoolean(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);
    /// <summary>
    /// The fallback is turned into 1 or 0 as well, so one comparison serves both cases. Only 1 is
    /// true: a stored 2 reads as false.
    /// </summary>
    public static bool GetBoolean(string key, bool otherwise = false) => Preferences.GetInt(key, otherwise ? 1 : 0) == 1;

    public static void SaveString(string key, string value) => Preferences.SetText(key, value);
    public static string GetString(string key, string otherwise = "") => Preferences.GetText(key, otherwise);

    public static void SaveFloat(string key, float value) => Preferences.SetFloat(key, value);
    public static float GetFloat(string key, float otherwise = 0) => Preferences.GetFloat(key, otherwise);

    public static void SaveInt(string key, int value) => Preferences.SetInt(key, value);
    public static int GetInt(string key, int otherwise = 0) => Preferences.GetInt(key, otherwise);

    /// <summary>
    /// Kept as text because an integer preference can't hold a value such as 5000000000; the
    /// invariant culture lets it be read back under any system language.
    /// </summary>
    public static void SaveLong(string key, long value) => Preferences.SetText(key, value.ToString(CultureInfo.InvariantCulture));
    /// <summary>
    /// The fallback takes the same way through text and back. A key that holds other text, saved by
    /// SaveString for example, makes the parse throw.
    /// </summary>
    public static long GetLong(string key, long otherwise = 0) =>
        long.Parse(Preferences.GetText(key, otherwise.ToString(CultureInfo.InvariantCulture)), CultureInfo.InvariantCulture);

    public static bool HasKey(string key) => Preferences.Has(key);
    public static void DeleteValue(string key) => Preferences.Delete(key);
    /// <summary>
    /// Takes "serverEnv" along, after which APIEnvironmentUtility reports Online.
    /// </summary>
    public static void DeleteAll() => Preferences.DeleteAll();
}
