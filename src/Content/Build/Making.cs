/*
 * Brings the steps' folders up to date, each with a stamp beside it that holds the hash of the
 * inputs it was made from. Run starts the steps that do not gather side by side and waits for
 * them, then makes the gathering ones in turn, since these read what others made. Make leaves a
 * step alone if its stamp fits, else takes the result from FinishedSteps or runs the step and
 * queues its problems.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;

namespace Content.Build;

/// <summary>Runs the steps whose inputs have changed. Hardly one fills all cores for long, so they run side by side.</summary>
sealed class Making(string repository, string stages, IReadOnlyList<Step> steps)
{
    readonly FinishedSteps finished = new(repository);

    public ConcurrentQueue<string> Problems { get; } = new();

    /// <summary>Whether there was something to make.</summary>
    public bool Run()
    {
        var made = Task.WhenAll(steps.Where(s => !s.Gathers).Select(s => Task.Run(() => Make(s, [])))).GetAwaiter().GetResult();
        bool changed = made.Contains(true);
        foreach (var last in steps.Where(s => s.Gathers))
            changed |= Make(last, [.. steps.Where(s => s != last).Select(s => Path.Combine(stages, s.Name))]);
        return changed;
    }

    /// <param name="others">What the step gathers from.</param>
    bool Make(Step step, string[] others)
    {
        string folder = Path.Combine(stages, step.Name), stamp = folder + ".stamp";
        // Rows of other steps go into the hash, so a gathering step is made again when they change
        // though its own inputs did not.
        string[] added = [.. others.Select(o => o + ".rows").Where(File.Exists)];
        string hash = ContentBuild.Hash(repository, [.. step.Inputs, .. added]);
        if (Directory.Exists(folder) && File.Exists(stamp) && File.ReadAllText(stamp) == hash)
            return false;
        // The stamp goes first: a build that breaks off later leaves none, and the folder is not
        // taken for finished.
        File.Delete(stamp);
        if (Directory.Exists(folder))
            Directory.Delete(folder, true);
        if (finished.Take(step.Name, hash, folder))
        {
            File.WriteAllText(stamp, hash);
            return true;
        }
        Directory.CreateDirectory(folder);
        var stage = new Stage(repository, folder) { AddedRows = added, Made = others };
        long began = Stopwatch.GetTimestamp();
        step.Run(stage);
        Console.WriteLine($"{step.Name}: {Stopwatch.GetElapsedTime(began).TotalSeconds:0.0} s");
        stage.SaveRows(folder + ".rows");
        foreach (string problem in stage.Problems)
            Problems.Enqueue(problem);
        // With problems, or sources newer than this program, no stamp is written, so the next
        // build does not count the step as done.
        if (stage.Problems.IsEmpty && ContentBuild.IsOfToday(repository, step))
        {
            File.WriteAllText(stamp, hash);
            finished.Keep(step.Name, hash, folder);
        }
        return true;
    }
}
