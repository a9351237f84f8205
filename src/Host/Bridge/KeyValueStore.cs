/*
 * Keeps typed preferences in a dictionary that is filled from SQLite once, at construction, and
 * answers reads from it. A save or delete changes the dictionary under its lock, marks the key in
 * "unsaved" and has Write carry the marked keys to the database before the call returns. Each
 * value is held as a kind letter and an invariant text, and a getter accepts only its own kind.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using Host.Server;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Host.Bridge;

/// <summary>
/// The phone app's preferences, which the 3D part reads and writes directly. Answers at once, from any thread;
/// what was saved survives a kill. A value read as another type, or damaged, gives the default.
/// </summary>
public sealed class KeyValueStore : IDisposable
{
    readonly Store store;
    readonly Dictionary<string, (char Kind, string Text)> values = [];
    /// <summary>
    /// Keys whose row may lag behind memory. A key still in "values" is to be written, one that is
    /// gone from there is to be deleted. Guarded by the lock on "values".
    /// </summary>
    readonly HashSet<string> unsaved = [];

    public KeyValueStore(string folder)
    {
        // Nothing in it is dear: a damaged one is put aside.
        store = StoreRescue.Open(Path.Combine(folder, "preferences.db"), false, out _);
        store.Run($"create table if not exists preference(key text primary key, kind text not null, value text not null) without rowid");
        // A kind that isn't exactly one character long is skipped, so such a key reads as missing.
        foreach (var row in store.Rows($"select key, kind, value from preference"))
            if (row.Text(1) is [var kind]) values[row.Text(0)] = (kind, row.Text(2));
    }

    public void SaveBoolean(string key, bool value) => Save(key, 'b', value ? "1" : "0");
    /// <summary>
    /// Null is kept as an empty text, so a later GetString gives "" and not the caller's default.
    /// </summary>
    public void SaveString(string key, string value) => Save(key, 's', value ?? "");
    public void SaveFloat(string key, float value) => Save(key, 'f', value.ToString("R", CultureInfo.InvariantCulture));
    public void SaveInt(string key, int value) => Save(key, 'i', value.ToString(CultureInfo.InvariantCulture));
    public void SaveLong(string key, long value) => Save(key, 'l', value.ToString(CultureInfo.InvariantCulture));

    public bool GetBoolean(string key, bool otherwise = false) => Get(key, 'b') is { } text ? text == "1" : otherwise;
    public string GetString(string key, string otherwise = "") => Get(key, 's') ?? otherwise;
    public float GetFloat(string key, float otherwise = 0) => Get(key, 'f', otherwise);
    public int GetInt(string key, int otherwise = 0) => Get(key, 'i', otherwise);
    public long GetLong(string key, long otherwise = 0) => Get(key, 'l', otherwise);

    public void DeleteValue(string key)
    {
        lock (values)
            if (values.Remove(key))
            {
                unsaved.Add(key);
                Write();
            }
    }

    public void DeleteAll()
    {
        lock (values)
        {
            // The keys must be noted before the dictionary is cleared, else their rows would stay
            // and come back at the next start.
            unsaved.UnionWith(values.Keys);
            values.Clear();
            Write();
        }
    }

    public void Dispose()
    {
        lock (values)
            Write();
        store.Dispose();
    }

    void Save(string key, char kind, string text)
    {
        lock (values)
        {
            // The kind counts too: saving 1 as a long over an int 1 replaces it, and GetInt then
            // gives its default.
            if (values.TryGetValue(key, out var old) && old == (kind, text)) return;
            values[key] = (kind, text);
            unsaved.Add(key);
            Write();
        }
    }

    /// <summary>What a full disk or a damaged file refuses waits for the next change.</summary>
    void Write()
    {
        try
        {
            foreach (var key in unsaved)
            {
                if (values.TryGetValue(key, out var value))
                    store.Run($"insert into preference values({key}, {value.Kind.ToString()}, {value.Text}) on conflict(key) do update set kind = excluded.kind, value = excluded.value");
                else
                    store.Run($"delete from preference where key = {key}");
                // Reached only when the statement went through, so a refused key stays marked.
                // Removing from a HashSet doesn't upset the running enumeration in modern .NET.
                unsaved.Remove(key);
            }
        }
        catch (SqliteException e) when (StoreRescue.IsDamage(e) || e.SqliteErrorCode is raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY) { }
    }

    /// <summary>
    /// A missing key or another kind gives null, which TryParse refuses just as it does unreadable
    /// text.
    /// </summary>
    T Get<T>(string key, char kind, T otherwise) where T : IParsable<T> => T.TryParse(Get(key, kind), CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    string Get(string key, char kind)
    {
        lock (values)
            return values.TryGetValue(key, out var value) && value.Kind == kind ? value.Text : null;
    }
}
