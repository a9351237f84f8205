using System.IO;

namespace KivoroFramework.Utility;

/// <summary>Folders of the temporary cache.</summary>
public static class Dirs
{
    public static string Cache => DataDir("Cache");

    public static string DataDir(string dir) => Path.Combine(Runtime.TemporaryFolder, dir);

    public static string CacheDir(string dir) => DataDir("Cache/" + dir);

    public static string PathToUrl(string path) => path;

    /// <summary>A packaged file by a name that begins with seven characters of scheme.</summary>
    public static string LocalToWWW(string name)
    {
        name = name[7..];
        return $"{Runtime.PackagedFolder}/assetspack/{(name.StartsWith('/') ? name[1..] : name)}";
    }
}
