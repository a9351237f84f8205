/*
 * Checks while being built that the data folder can be written and has room, and throws a
 * PlatformException naming --data if not. Afterwards IsFull measures the free space anew whenever
 * it is asked.
 */
using System;
using System.IO;
using Engine;

namespace Desktop;

/// <summary>Where a person's things are kept, and whether there is room for them.</summary>
sealed class DataFolder
{
    const long Megabyte = 1 << 20, FirstStart = 80 * Megabyte, Least = 4 * Megabyte;

    readonly DriveInfo drive;

    public string Path { get; }

    public DataFolder(string path)
    {
        Path = System.IO.Path.GetFullPath(path);
        bool isNew = !Directory.Exists(System.IO.Path.Combine(Path, "scene", "packages"));
        try
        {
            Directory.CreateDirectory(Path);
            // Creating a folder that exists succeeds even where writing is forbidden, so only a
            // trial file shows it.
            string probe = System.IO.Path.Combine(Path, ".writable");
            File.WriteAllText(probe, "");
            File.Delete(probe);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new PlatformException($"Nothing can be kept in {Path}: name another folder with --data. ({e.Message})");
        }
        try
        {
            drive = new DriveInfo(Path);
        }
        catch (ArgumentException)
        {
            // A network share of Windows tells nothing about its room.
        }
        // Without scene/packages the folder counts as new and needs 80 MB, otherwise 4 MB.
        long needed = isNew ? FirstStart : Least;
        if (Free < needed)
            throw new PlatformException($"There is too little room for {Path}: free {needed / Megabyte} MB of disk space, or name another folder with --data.");
    }

    public bool IsFull => Free < Least;

    /// <summary>
    /// Where no drive is known, room counts as endless and neither check can fail.
    /// </summary>
    long Free => drive?.AvailableFreeSpace ?? long.MaxValue;
}
