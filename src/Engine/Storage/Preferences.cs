/*
 * Keeps three dictionaries, one for each type of value, in memory and mirrors them to a JSON file
 * in the persistent folder. The public methods take the gate, call Load to get the current values,
 * and after a change call Save, which writes the whole file anew. Load reads the file on first use
 * and again when the folder has changed.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using Newtonsoft.Json;

namespace Engine;

/// <summary>
/// Small values that outlive the run: whole numbers, numbers and texts by key. Saved at once.
/// A value read as another type than it was saved as gives the default.
/// </summary>
public static class Preferences
{
    static readonly Lock gate = new();
    /// <summary>
    /// Both are set by Load, which has to run before Save.
    /// </summary>
    static Values values;
    static string path;

    sealed class Values
    {
        public Dictionary<string, int> Ints = [];
        public Dictionary<string, float> Floats = [];
        public Dictionary<string, string> Texts = [];
    }

    public static int GetInt(string key, int otherwise = 0) => Get(v => v.Ints, key, otherwise);
    public static float GetFloat(string key, float otherwise = 0) => Get(v => v.Floats, key, otherwise);
    public static string GetText(string key, string otherwise = "") => Get(v => v.Texts, key, otherwise);

    public static void SetInt(string key, int value) => Set(v => v.Ints, key, value);
    public static void SetFloat(string key, float value) => Set(v => v.Floats, key, value);
    /// <summary>
    /// Null is saved as an empty text, so the key exists afterwards.
    /// </summary>
    public static void SetText(string key, string value) => Set(v => v.Texts, key, value ?? "");

    public static bool Has(string key)
    {
        lock (gate)
        {
            var all = Load();
            return all.Ints.ContainsKey(key) || all.Floats.ContainsKey(key) || all.Texts.ContainsKey(key);
        }
    }

    public static void Delete(string key)
    {
        lock (gate)
            if (Remove(Load(), key))
                Save();
    }

    public static void DeleteAll()
    {
        lock (gate)
        {
            // Sets the path that Save writes to, and puts a damaged file aside before it is
            // overwritten.
            Load();
            values = new Values();
            Save();
        }
    }

    static T Get<T>(Func<Values, Dictionary<string, T>> kind, string key, T otherwise)
    {
        lock (gate)
            return kind(Load()).TryGetValue(key, out var value) && value is not null ? value : otherwise;
    }

    static void Set<T>(Func<Values, Dictionary<string, T>> kind, string key, T value)
    {
        lock (gate)
        {
            var all = Load();
            var map = kind(all);
            // An unchanged value costs no write to disk.
            if (map.TryGetValue(key, out var old) && EqualityComparer<T>.Default.Equals(old, value))
                return;
            // Takes the key out of the other types too. After SetInt("a", 1) and SetFloat("a", 2),
            // GetInt("a") gives its default.
            Remove(all, key);
            map[key] = value;
            Save();
        }
    }

    /// <summary>
    /// The single | is needed: || would stop at the first map that had the key.
    /// </summary>
    static bool Remove(Values all, string key) => all.Ints.Remove(key) | all.Floats.Remove(key) | all.Texts.Remove(key);

    static Values Load()
    {
        string at = Path.Combine(Runtime.PersistentFolder, "preferences.json");
        // A changed persistent folder makes the path differ, and the values are read again from
        // there.
        if (values != null && at == path)
            return values;
        path = at;
        values = new Values();
        string text = File.Exists(path) ? File.ReadAllText(path) : "{}";
        Exception damage = null;
        try
        {
            // What can be read counts, up to the place where the text itself ends or breaks.
            JsonConvert.PopulateObject(text, values, new() { NullValueHandling = NullValueHandling.Ignore, Error = (_, e) => { damage ??= e.ErrorContext.Error; e.ErrorContext.Handled = true; } });
        }
        catch (JsonException e)
        {
            // The first error is the one logged; the handler above may already have noted it.
            damage ??= e;
        }
        if (damage != null)
        {
            Log.Exception(damage, "preferences are damaged; the file is kept beside them");
            // The next Save overwrites the file, so its damaged text is copied first. An empty
            // file holds nothing to keep.
            if (text != "")
                File.Copy(path, path + ".unreadable", overwrite: true);
        }
        return values;
    }

    /// <summary>What a full disk refuses is written with the next change, or at the end.</summary>
    internal static void Save()
    {
        try
        {
            SafeFile.Write(path, JsonConvert.SerializeObject(values, Formatting.Indented));
            IsBehind = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Only the first of several failures in a row is logged; a successful write resets
            // this.
            if (!IsBehind)
                Log.Error($"Preferences can't be saved: {e.Message}");
            IsBehind = true;
        }
    }

    internal static bool IsBehind { get; private set; }
}
