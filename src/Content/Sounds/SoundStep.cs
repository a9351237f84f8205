/*
 * Reads the score files into Score objects and writes a sound file for each. Run collects all
 * scores first, reporting mistakes with file and line, and then plays them in parallel. Read goes
 * through a file line by line: Begin opens a new Score for a "sound" line, and the lines of notes
 * after it go to that score's Add. SoundsCommand uses the same Read.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Content.Build;
using Engine;

namespace Content.Sounds;

/// <summary>Plays the scores in content/sounds into sound files; see docs/sounds.md.</summary>
sealed class SoundStep : Step
{
    /// <summary>In seconds. What is longer is packed: music, and what one hears of a place.</summary>
    const int LongestWave = 8;

    public override string Name => "sounds";

    /// <summary>
    /// The samples depend on the instruments' code as much as on the scores.
    /// </summary>
    public override string[] Inputs => ["content/sounds", "src/Content/Sounds"];

    public override void Run(Stage stage)
    {
        // Sorted, since the file system promises no order. ToList matters: without it every later
        // pass would read the files and report their mistakes again.
        var scores = Directory.GetFiles(stage.Input("content/sounds"), "*.txt").Order().SelectMany(file => Read(file, (line, problem) => stage.Report(file, line, problem))).ToList();
        foreach (var twice in scores.GroupBy(s => s.Path).Where(g => g.Count() > 1))
            stage.Report(stage.Input("content/sounds"), 0, $"{twice.Key} is written twice");
        // Scores share only tables that are read, so they can play side by side; stage.Write is
        // called from several threads.
        Parallel.ForEach(scores, score =>
        {
            var (left, right) = score.Play();
            stage.Write(score.Path, !score.IsPlain && left.Length > LongestWave * Instruments.Rate ? PackedSound.Pack(Instruments.Rate, left, right) : Waves.Write(left, right));
        });
    }

    /// <param name="report">Takes a line's number and what is wrong with it.</param>
    internal static List<Score> Read(string file, Action<int, string> report)
    {
        var scores = new List<Score>();
        int number = 0;
        // NaN means that no loudness line has come yet, and scores keep their default. Once set,
        // it holds for the sounds after it in this file.
        double loudness = double.NaN;
        foreach (string raw in File.ReadLines(file))
        {
            // Counted before blank lines and comments are skipped, so reports match the file.
            number++;
            string line = raw.Trim();
            if (line is "" or ['#', ..])
                continue;
            if (line.StartsWith("loudness "))
            {
                if (!double.TryParse(line[9..], NumberStyles.Float, CultureInfo.InvariantCulture, out loudness))
                    report(number, "the loudness is a number such as -22");
                continue;
            }
            string problem = line.StartsWith("sound ") ? Begin(scores, line[6..]) : scores.Count == 0 ? "notes before the first sound" : scores[^1].Add(line);
            if (line.StartsWith("sound ") && !double.IsNaN(loudness))
                scores[^1].Loudness = loudness;
            if (problem != null)
                report(number, problem);
        }
        return scores;
    }

    /// <summary>"path tempo=96 loop=32 room=.1 volume=.8"</summary>
    static string Begin(List<Score> scores, string text)
    {
        // There is a first word: Read has trimmed the line, so something follows "sound ".
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var score = new Score(words[0]);
        // Added before the options are read, so that after a bad option the notes still go to this
        // sound and not to the one before.
        scores.Add(score);
        foreach (string option in words.Skip(1))
        {
            var pair = option.Split('=');
            if (pair.Length != 2 || !double.TryParse(pair[1], NumberStyles.Float, CultureInfo.InvariantCulture, out double value))
                return $"\"{option}\" is no option";
            switch (pair[0])
            {
                case "tempo": score.Tempo = value; break;
                case "loop": score.Loop = value; break;
                case "room": score.Room = value; break;
                case "volume": score.Volume = value; break;
                case "plain": score.IsPlain = value > 0; break;
                default: return $"there is no option \"{pair[0]}\"; known: tempo, loop, room, volume, plain";
            }
        }
        return null;
    }
}
