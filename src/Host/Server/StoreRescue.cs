using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Host.Server;

/// <summary>What became of a store when it was opened.</summary>
public enum StoreFate { Well, Restored, BegunAnew }

/// <summary>
/// Opens a store whatever has happened to its file. A damaged one is put aside as "….damaged", and the copy of the last
/// good start or end takes its place.
/// </summary>
public static class StoreRescue
{
    const string CopyEnd = ".copy", DamagedEnd = ".damaged";

    /// <param name="wasUsed">Other files tell that there was a store: an empty one has lost something.</param>
    public static Store Open(string file, bool wasUsed, out StoreFate fate)
    {
        fate = StoreFate.Well;
        var copy = file + CopyEnd;
        if (TryOpen(file, out var store))
        {
            if (!store.IsEmpty || !wasUsed && !File.Exists(copy)) return store;
            store.Dispose();
        }
        else PutAside(file);
        Delete(file);
        if (File.Exists(copy))
        {
            File.Copy(copy, file);
            fate = StoreFate.Restored;
            if (TryOpen(file, out store) && !store.IsEmpty) return store;
            store?.Dispose();
            Delete(file);
        }
        fate = StoreFate.BegunAnew;
        return new Store(file);
    }

    /// <summary>Puts a copy of a store in good order beside it, to go back to.</summary>
    public static void KeepCopy(Store store, string file)
    {
        var unfinished = file + CopyEnd + ".new";
        File.Delete(unfinished);
        store.Run($"vacuum into {unfinished}");
        File.Move(unfinished, file + CopyEnd, true);
    }

    public static bool IsDamage(SqliteException e) => e.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB;

    static bool TryOpen(string file, [NotNullWhen(true)] out Store store)
    {
        store = null;
        try
        {
            store = new Store(file);
            if (store.IsSound) return true;
        }
        catch (InvalidDataException) { }
        catch (SqliteException e) when (IsDamage(e)) { }
        store?.Dispose();
        store = null;
        return false;
    }

    /// <summary>With its journal, so that what is left can still be read.</summary>
    static void PutAside(string file)
    {
        foreach (var part in parts)
            if (File.Exists(file + part)) File.Move(file + part, file + DamagedEnd + part, true);
            else File.Delete(file + DamagedEnd + part);
    }

    static void Delete(string file)
    {
        foreach (var part in parts) File.Delete(file + part);
    }

    static readonly string[] parts = ["", "-wal", "-shm"];
}
