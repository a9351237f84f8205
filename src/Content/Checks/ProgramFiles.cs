using System;
using System.IO;
using System.Linq;

namespace Content.Checks;

/// <summary>The program as it was built last.</summary>
static class ProgramFiles
{
    /// <summary>Null when it was never built.</summary>
    public static string[] Find(string repository)
    {
        string folder = Path.Combine(repository, "src", "HotUpdate", "bin");
        if (!Directory.Exists(folder))
            return null;
        string newest = Directory.GetFiles(folder, "HotUpdate.dll", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc);
        return newest == null ? null : [.. new[] { "HotUpdate", "Boot", "Engine" }.Select(n => Path.Combine(Path.GetDirectoryName(newest), n + ".dll"))];
    }
}
