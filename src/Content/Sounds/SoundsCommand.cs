/*
 * Finds the scores whose path contains the text after "only=", plays them in parallel, writes each
 * as a wave file under the folder given as the last argument, and then prints length, loudness and
 * peak.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;

namespace Content.Sounds;

/// <summary>Plays scores into wave files that any player opens, and measures them.</summary>
static class SoundsCommand
{
    const string Only = "only=";

    public static int Run(string[] args)
    {
        // Without the option this is empty, which every path contains, so all scores are played.
        string wanted = args.FirstOrDefault(arg => arg.StartsWith(Only))?[Only.Length..] ?? "";
        var scores = Directory.GetFiles(Path.Combine(ContentBuild.FindRepository(), "content/sounds"), "*.txt").Order()
            .SelectMany(file => SoundStep.Read(file, (line, problem) => Console.Error.WriteLine($"{file}:{line}: {problem}"))).Where(score => score.Path.Contains(wanted)).ToArray();
        // Filled by index, so the report keeps the order of the scores, whichever is finished
        // first.
        var measured = new string[scores.Length];
        Parallel.For(0, scores.Length, i =>
        {
            var (left, right) = scores[i].Play();
            string file = Path.Combine(args[^1], Path.ChangeExtension(scores[i].Path, ".wav"));
            Directory.CreateDirectory(Path.GetDirectoryName(file));
            File.WriteAllBytes(file, Waves.Write(left, right));
            measured[i] = $"{left.Length / (double)Instruments.Rate,7:0.0} s{Loudness.Of(left, right),7:0.0} LUFS{left.Concat(right).Max(Math.Abs),7:0.00} peak  {scores[i].Path}";
        });
        foreach (string line in measured)
            Console.WriteLine(line);
        return 0;
    }
}
