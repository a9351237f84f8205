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
        string newest = Newest(repository, "HotUpdate");
        return newest == null ? null : [.. new[] { "HotUpdate", "Boot", "Engine" }.Select(n => Path.Combine(Path.GetDirectoryName(newest), n + ".dll"))];
    }

    /// <summary>The phone app, which has no part in templates; none when it was never built.</summary>
    public static string[] FindPhone(string repository) => Newest(repository, "Host") is { } file ? [file] : [];

    static string Newest(string repository, string project)
    {
        string folder = Path.Combine(repository, "src", project, "bin");
        return Directory.Exists(folder) ? Directory.GetFiles(folder, project + ".dll", SearchOption.AllDirectories).MaxBy(File.GetLastWriteTimeUtc) : null;
    }
}
