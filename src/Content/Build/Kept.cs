using System;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Content.Build;

/// <summary>Results of earlier builds that are slow to make: one a name, good as long as its key is the same.</summary>
sealed class Kept(string folder)
{
    public byte[] Get(string name, string key, Func<byte[]> make)
    {
        string file = Path.Combine(folder, name), stamp = file + ".key";
        if (File.Exists(stamp) && File.ReadAllText(stamp) == key)
            return File.ReadAllBytes(file);
        var made = make();
        Directory.CreateDirectory(folder);
        File.Delete(stamp);
        File.WriteAllBytes(file, made);
        File.WriteAllText(stamp, key);
        return made;
    }

    public static string Key(params string[] texts) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\0', texts.Select(t => t.Length + t)))))[..32];
}
