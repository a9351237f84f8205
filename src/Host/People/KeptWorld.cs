using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Host.Bridge;
using Host.Server;
using Microsoft.Data.Sqlite;

namespace Host.People;

/// <summary>
/// What a first start has filled, store and pictures, kept for the next ones: copying takes a tenth of the time.
/// It belongs to the program and the catalogue that made it.
/// </summary>
sealed class KeptWorld
{
    const int MostKept = 12;
    const string StoreName = "server.db", Pictures = "files";

    readonly string data;
    readonly HostLog log;

    /// <summary>Null when nothing is to be taken or kept.</summary>
    readonly string folder;

    public KeptWorld(PhoneOptions options, HostLog log)
    {
        (data, this.log) = (options.DataFolder, log);
        if (options.WorldFolder == null || WasUsed(data)) return;
        using var maker = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        maker.AppendData(Encoding.UTF8.GetBytes($"{typeof(KeptWorld).Module.ModuleVersionId} {options.Seed}"));
        var catalogue = Path.Combine(options.ContentFolder, "server");
        foreach (var file in Directory.Exists(catalogue) ? Directory.GetFiles(catalogue, "*.json").Order(StringComparer.Ordinal) : Enumerable.Empty<string>())
        {
            maker.AppendData(Encoding.UTF8.GetBytes(Path.GetFileName(file)));
            maker.AppendData(File.ReadAllBytes(file));
        }
        folder = Path.Combine(options.WorldFolder, Convert.ToHexStringLower(maker.GetHashAndReset())[..32]);
    }

    static bool WasUsed(string data) =>
        Directory.EnumerateFileSystemEntries(data, StoreName + "*").Any() || Directory.EnumerateFiles(Directory.CreateDirectory(Path.Combine(data, Pictures)).FullName).Any();

    /// <summary>Puts it into the data folder of a first start. False when there is none yet.</summary>
    public bool Take()
    {
        if (!Directory.Exists(folder)) return false;
        try
        {
            CopyPictures(folder, data);
            var unfinished = Path.Combine(data, "new.db");
            File.Copy(Path.Combine(folder, StoreName), unfinished, true);
            File.Move(unfinished, Path.Combine(data, StoreName));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Write("The kept world can't be taken: " + e.Message);
            return false;
        }
    }

    /// <summary>It was no good: the next one to keep takes its place.</summary>
    public void Forget()
    {
        try { Directory.Delete(folder, true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { log.Write("The kept world can't be removed: " + e.Message); }
    }

    /// <summary>Keeps what a first start has just filled.</summary>
    public void Keep(Store store)
    {
        if (folder == null || Directory.Exists(folder)) return;
        var unfinished = $"{folder}.{Guid.NewGuid():N}";
        try
        {
            Directory.CreateDirectory(unfinished);
            CopyPictures(data, unfinished);
            store.Run($"vacuum into {Path.Combine(unfinished, StoreName)}");
            Directory.Move(unfinished, folder);
            foreach (var old in new DirectoryInfo(Path.GetDirectoryName(folder)!).GetDirectories().OrderByDescending(world => world.CreationTimeUtc).Skip(MostKept)) old.Delete(true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            // Another program was quicker, or nobody can write here.
            if (Directory.Exists(unfinished)) Directory.Delete(unfinished, true);
        }
    }

    static void CopyPictures(string from, string to)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(to, Pictures)).FullName;
        foreach (var file in Directory.GetFiles(Path.Combine(from, Pictures))) File.Copy(file, Path.Combine(pictures, Path.GetFileName(file)), true);
    }
}
