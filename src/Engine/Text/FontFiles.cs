using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Engine;

/// <summary>Finds font files by family and weight: first in the program's own folders, then among the system's.</summary>
public static class FontFiles
{
    static readonly string[] weights = ["thin", "extralight", "light", "regular", "medium", "semibold", "bold", "extrabold", "black"];
    static readonly string[] regions = ["JP", "KR", "SC", "TC", "HK"];

    static readonly List<string> own = [];
    static Dictionary<string, string> files;

    /// <summary>Looks here first. Call it before the first text is drawn.</summary>
    public static void AddFolder(string folder)
    {
        own.Add(Path.GetFullPath(folder));
        files = null;
    }

    static IEnumerable<string> Folders()
    {
        foreach (var folder in own)
            yield return folder;
        if (Runtime.PackagedFolder.Length > 0)
        {
            yield return Path.Combine(Runtime.PackagedFolder, "fonts");
            yield return Path.GetFullPath(Path.Combine(Runtime.PackagedFolder, "../fonts"));
        }
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        yield return Path.Combine(home, ".local/share/fonts");
        yield return Path.Combine(home, ".fonts");
        yield return Path.Combine(home, "Library/Fonts");
        yield return "/usr/local/share/fonts";
        yield return "/usr/share/fonts";
        yield return "/Library/Fonts";
        yield return "/System/Library/Fonts";
        if (Environment.GetFolderPath(Environment.SpecialFolder.Fonts) is { Length: > 0 } system)
            yield return system;
    }

    /// <summary>Every font file by its name in small letters and digits.</summary>
    internal static Dictionary<string, string> All
    {
        get
        {
            if (files != null)
                return files;
            var found = new Dictionary<string, string>();
            var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
            foreach (var folder in Folders())
                if (Directory.Exists(folder))
                    foreach (var file in Directory.EnumerateFiles(folder, "*.?t?", options).Order(StringComparer.Ordinal))
                        if (Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
                            found.TryAdd(Plain(Path.GetFileNameWithoutExtension(file)), file);
            return files = found;
        }
    }

    static string Plain(string name) => string.Concat(name.Where(char.IsAsciiLetterOrDigit)).ToLowerInvariant();

    /// <summary>The family's upright files by weight (100 to 900); empty when it isn't installed.</summary>
    internal static SortedList<int, FontFile> Find(string family)
    {
        // One file holds all regions' forms of the same characters.
        int region = family.Length > 3 && family[^3] == ' ' ? Array.IndexOf(regions, family[^2..]) : -1;
        string name = Plain(region < 0 ? family : family[..^3]);
        var found = new SortedList<int, FontFile>();
        foreach (var (file, path) in All)
        {
            if (!file.StartsWith(name))
                continue;
            string rest = file[name.Length..].TrimStart("0123456789".ToCharArray());
            int weight = rest.Length == 0 ? 3 : Array.IndexOf(weights, rest);
            if (weight >= 0)
                found.TryAdd((weight + 1) * 100, new(path, Math.Max(region, 0)));
        }
        return found;
    }
}

/// <summary>A file and the number of the font in it.</summary>
readonly record struct FontFile(string Path, int Index);
