using System;
using System.Collections.Concurrent;
using System.IO;
using System.Text;

namespace Content.Build;

/// <summary>
/// One kind of content: turns its inputs into staged files. Runs again only when an input has changed.
/// Staged under "Assets/..." a file becomes an asset of that path; under "resources/" a built-in resource;
/// under "server/" and "fonts/" a file for the phone app.
/// </summary>
public abstract class Step
{
    public abstract string Name { get; }

    /// <summary>Files and folders below the repository that the result depends on, the makers' source code included.</summary>
    public abstract string[] Inputs { get; }

    /// <summary>Runs last and sees what the others made.</summary>
    public virtual bool Gathers => false;

    public abstract void Run(Stage stage);
}

/// <summary>Where a step reads and writes, and how it reports mistakes. Safe for parallel use.</summary>
public sealed partial class Stage(string repository, string folder)
{
    public string Repository => repository;

    /// <summary>What this step wants to have again next time.</summary>
    internal Kept Kept { get; } = new(Path.Combine(folder, "..", "..", "kept", Path.GetFileName(folder)));

    public ConcurrentQueue<string> Problems { get; } = new();

    public string Input(string path) => Path.Combine(repository, path);

    public void Write(string path, byte[] bytes)
    {
        string target = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(target));
        File.WriteAllBytes(target, bytes);
    }

    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public void Write(string path, Action<Stream> write)
    {
        using var stream = new MemoryStream();
        write(stream);
        Write(path, stream.ToArray());
    }

    /// <summary>A mistake in a source; the build fails and names them all.</summary>
    public void Report(string file, int line, string problem) =>
        Problems.Enqueue($"{Path.GetRelativePath(repository, file)}{(line > 0 ? ":" + line : "")}: {problem}");
}
