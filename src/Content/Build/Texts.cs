/*
 * Reads the text files into one sorted table a language, adds the furniture names and stages each
 * table as texts/LANGUAGE.json. Bad lines are reported and skipped.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Content.Rooms;
using Newtonsoft.Json;

namespace Content.Build;

/// <summary>
/// What people read, a language a column: content/texts/*.txt holds lines "key | English | Chinese", and what is sold for rooms has its names with it.
/// A text that a language lacks falls back to English.
/// </summary>
public sealed class Texts : Step
{
    static readonly string[] languages = ["en-US", "zh-Hans-SG"];

    public override string Name => "texts";

    public override string[] Inputs => ["content/texts", "src/Content/Build/Texts.cs", "src/Content/Rooms"];

    /// <summary>
    /// Takes what stands before the first bar, trimmed; lines without a bar give no key.
    /// </summary>
    public static IReadOnlySet<string> Keys(string file) => File.ReadLines(file).Where(l => l.Contains('|')).Select(l => l[..l.IndexOf('|')].Trim()).ToHashSet();

    public override void Run(Stage stage)
    {
        var texts = languages.Select(_ => new SortedDictionary<string, string>(System.StringComparer.Ordinal)).ToArray();
        foreach (var file in Directory.GetFiles(stage.Input("content/texts"), "*.txt").Order())
        {
            int number = 0;
            foreach (var line in File.ReadLines(file))
            {
                number++;
                if (line.Trim() is "" or ['#', ..])
                    continue;
                // Cell 0 is the key and cell i + 1 belongs to languages[i], so "ok | OK" gives
                // "OK" in both tables. A written \n becomes a line break only after the trimming,
                // which therefore doesn't remove it.
                var cells = line.Split('|').Select(c => c.Trim().Replace("\\n", "\n")).ToArray();
                // The English table decides whether a key is taken; the other one is filled only
                // after that succeeds.
                if (cells.Length < 2 || cells[0].Contains(' '))
                    stage.Report(file, number, "a text is \"key | English | Chinese\"");
                else if (!texts[0].TryAdd(cells[0], cells[1]))
                    stage.Report(file, number, $"{cells[0]} stands twice");
                else
                    for (int i = 1; i < languages.Length; i++)
                        texts[i][cells[0]] = i + 1 < cells.Length && cells[i + 1] != "" ? cells[i + 1] : cells[1];
            }
        }
        // The English name is itself the key. The indexer replaces a text of the same key from the
        // files instead of reporting it.
        foreach (var (english, chinese) in FurnitureFiles.Names)
            (texts[0][english], texts[1][english]) = (english, chinese);
        for (int i = 0; i < languages.Length; i++)
            stage.Write($"texts/{languages[i]}.json", JsonConvert.SerializeObject(texts[i], Formatting.Indented));
    }
}
