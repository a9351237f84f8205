using System;
using System.IO;

/// <summary>Which files a bubble may show.</summary>
public static class LocalPictures
{
    const string Scheme = "file://";

    public static bool IsWeb(string address) =>
        address.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || address.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    /// <summary>The path when it lies in the app's own folders, else null. Nothing else on the computer, and no network share, is ever opened.</summary>
    public static string Own(string path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        if (path.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase))
            path = path[Scheme.Length..];
        if (path.StartsWith("//") || path.StartsWith(@"\\") || path.Contains('\0'))
            return null;
        string whole = Path.GetFullPath(path);
        return Below(whole, Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Path.GetFullPath(Runtime.PersistentFolder)))) || Below(whole, Runtime.TemporaryFolder)
            ? whole
            : null;
    }

    static bool Below(string path, string folder) =>
        !string.IsNullOrEmpty(folder) && path.StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar, StringComparison.Ordinal);
}
