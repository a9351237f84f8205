/*
 * Turns a kind of folder into its root path, reads and writes files below that root, and formats
 * sizes. SafeWriteAllText and SafeReadAllByte both ask UnityDefaultPath for the root first and
 * report file failures by false or null instead of an exception. SafeReadAllText builds on
 * SafeReadAllByte and decodes through a StreamReader, which drops a leading byte order mark.
 */
using System;
using System.IO;
using System.Text;
using Engine;

namespace framework.common;

/// <summary>Small helpers that everybody shares.</summary>
public static partial class Utility
{
    public static string PersistentDataPath => Runtime.PersistentFolder;

    public static string CachePath => Runtime.TemporaryFolder;

    /// <summary>Null for a kind without a folder.</summary>
    public static string UnityDefaultPath(UnityPathType type) => type switch
    {
        UnityPathType.assetDataPath => Path.GetDirectoryName(Runtime.PackagedFolder),
        UnityPathType.persistentDataPath => PersistentDataPath,
        UnityPathType.temporaryCachePath => CachePath,
        UnityPathType.streamingAssetsPath => Runtime.PackagedFolder,
        _ => null,
    };

    /// <summary>False when nothing was written. Any thread.</summary>
    public static bool SafeWriteAllText(string path, UnityPathType type, string text, bool append = false)
    {
        // A kind without a folder ends here, before a path could be built from a null root.
        if (UnityDefaultPath(type) is not { } root)
            return false;
        // Refused ahead of the try block, so that no folder is created among the packaged files
        // either.
        if (type == UnityPathType.streamingAssetsPath)
        {
            Log.Info("Under the Android platformStreamingAssetsPath can only be read，Unable to write");
            return false;
        }
        // Only failures of the file system or of the path itself become false; any other exception
        // reaches the caller.
        try
        {
            string full = root + "/" + path;
            // Writing a file doesn't create its folders: for "a/b.txt" the folder "a" has to exist
            // below the root first.
            Directory.CreateDirectory(Path.GetDirectoryName(full));
            if (append)
                File.AppendAllText(full, text);
            else
                SafeFile.Write(full, text);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.Debug($"SafeWriteAllText {path}: {e.Message}");
            return false;
        }
    }

    /// <summary>Null when there is no such file.</summary>
    public static string SafeReadAllText(string path, UnityPathType type) => SafeReadAllByte(path, type) is { } bytes
        ? new StreamReader(new MemoryStream(bytes), Encoding.UTF8).ReadToEnd()
        : null;

    /// <summary>Null when there is no such file.</summary>
    public static byte[] SafeReadAllByte(string path, UnityPathType type)
    {
        if (UnityDefaultPath(type) is not { } root)
            return null;
        string full = root + "/" + path;
        // A file that is locked or may not be read gives null just like a missing one; only the
        // log line shows that a read failed.
        try
        {
            return File.ReadAllBytes(full);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            Log.Info("SafeReadAllByte failed:" + full);
            return null;
        }
    }

    /// <summary>With two decimals; a comma between for languages that write it so.</summary>
    public static string FormatSize(long size, bool isId = false)
    {
        // Steps of 1024, the first matching arm wins: 1023 gives "1023 B", 1536 gives "1.50 KB".
        // Rounding comes after the choice of unit, so 1048575 shows as "1024.00 KB".
        string text = size switch
        {
            < 1 << 10 => size + " B",
            < 1 << 20 => Scaled(1 << 10) + " KB",
            < 1 << 30 => Scaled(1 << 20) + " MB",
            _ => Scaled(1 << 30) + " GB",
        };
        // The replacement relies on Scaled writing a point under any system culture: "1.50 MB"
        // becomes "1,50 MB". Whole bytes have no point and stay as they are.
        return isId ? text.Replace('.', ',') : text;

        string Scaled(int unit) => ((float)size / unit).ToString("F2", System.Globalization.CultureInfo.InvariantCulture);
    }
}
