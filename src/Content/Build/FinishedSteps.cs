using System;
using System.IO;
using System.Linq;

namespace Content.Build;

/// <summary>
/// Steps that another working copy of this repository has already run with the same inputs (git worktrees).
/// They are kept where the repository's main copy has a folder "build/steps"; delete it whenever you like.
/// </summary>
public sealed class FinishedSteps
{
    const int KeptOfEach = 12;

    readonly string folder;

    public FinishedSteps(string repository)
    {
        string link = Path.Combine(repository, ".git"), main = repository;
        if (File.Exists(link) && File.ReadAllText(link).Trim() is var text && text.IndexOf("/.git/worktrees/", StringComparison.Ordinal) is > 8 and var end)
            main = text["gitdir: ".Length..end];
        string steps = Path.Combine(main, "build", "steps");
        folder = Directory.Exists(steps) ? steps : null;
    }

    public bool Take(string step, string hash, string target)
    {
        string from = folder == null ? null : Path.Combine(folder, step, hash);
        if (!Directory.Exists(from))
            return false;
        try
        {
            Copy(Path.Combine(from, "stage"), target);
            File.Delete(target + ".rows");
            if (File.Exists(Path.Combine(from, "rows")))
                File.Copy(Path.Combine(from, "rows"), target + ".rows");
            return true;
        }
        catch (IOException) // Another copy has just thrown it away.
        {
            Directory.Delete(target, true);
            return false;
        }
    }

    public void Keep(string step, string hash, string made)
    {
        if (folder == null)
            return;
        string all = Path.Combine(folder, step), half = Path.Combine(all, Path.GetRandomFileName());
        Copy(made, Path.Combine(half, "stage"));
        if (File.Exists(made + ".rows"))
            File.Copy(made + ".rows", Path.Combine(half, "rows"));
        try
        {
            Directory.Move(half, Path.Combine(all, hash));
            foreach (var old in new DirectoryInfo(all).GetDirectories().OrderByDescending(d => d.CreationTimeUtc).Skip(KeptOfEach))
                old.Delete(true);
        }
        catch (IOException) // Another copy has just kept the same, or takes the oldest one at this moment.
        {
            if (Directory.Exists(half))
                Directory.Delete(half, true);
        }
    }

    static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target));
            File.Copy(file, target);
        }
    }
}
