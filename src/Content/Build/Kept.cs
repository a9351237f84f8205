using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Content.Build;

/// <summary>Results of earlier builds that are slow to make: one a name, good as long as its key is the same.</summary>
sealed class Kept(string folder)
{
    /// <summary>Programs side by side may ask for the same: a file is there as a whole or not at all, its key first.</summary>
    public byte[] Get(string name, string key, Func<byte[]> make)
    {
        string file = Path.Combine(folder, name), half = Path.Combine(folder, Path.GetRandomFileName());
        byte[] start = Encoding.ASCII.GetBytes(key);
        if (File.Exists(file) && File.ReadAllBytes(file) is var kept && kept.AsSpan().StartsWith(start))
            return kept[start.Length..];
        var made = make();
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(half, [.. start, .. made]);
        File.Move(half, file, true);
        return made;
    }

    /// <summary>Stands for the code among files and folders. A program that is older than its sources makes other things than they say.</summary>
    public static string KeyOfCode(string repository, IEnumerable<string> inputs, Func<string, bool> counts = null)
    {
        string[] files = [.. inputs.Select(i => Path.Combine(repository, i))
            .SelectMany(p => Directory.Exists(p) ? Directory.GetFiles(p, "*.cs", SearchOption.AllDirectories) : p.EndsWith(".cs") ? [p] : [])
            .Order(StringComparer.Ordinal)];
        var built = File.GetLastWriteTimeUtc(typeof(Kept).Assembly.Location);
        return Key([.. files.Where(counts ?? (_ => true)).Select(File.ReadAllText)]) + (files.Any(f => File.GetLastWriteTimeUtc(f) > built) ? built.Ticks : "");
    }

    public static string Key(params string[] texts) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\0', texts.Select(t => t.Length + t)))))[..32];
}
