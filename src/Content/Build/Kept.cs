using System;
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

    public static string Key(params string[] texts) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\0', texts.Select(t => t.Length + t)))))[..32];
}
