/*
 * Finds a text for an element by its name: Split cuts the name into words, and Find picks the line
 * of a text file with the longest run of words that stands in it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Content.Layouts;

/// <summary>Texts by the words of an element's name.</summary>
sealed partial class Words
{
    readonly List<(string[] Words, string Text)> lines = [];

    public Words(string file)
    {
        foreach (var line in File.ReadLines(file))
        {
            // A line reads like friend name = Mia. Lines that start with # or have nothing before
            // the sign are passed over.
            int at = line.IndexOf(" = ", StringComparison.Ordinal);
            if (!line.StartsWith('#') && at > 0)
                lines.Add((line[..at].Split(' '), line[(at + 3)..]));
        }
    }

    /// <summary>Null when no line fits.</summary>
    public string Find(IReadOnlyList<string> name)
    {
        string best = null;
        int most = 0;
        // Among runs of equal length the first line stays.
        foreach (var (words, text) in lines)
            if (words.Length > most && Contains(name, words))
                (best, most) = (text, words.Length);
        return best;
    }

    static bool Contains(IReadOnlyList<string> name, string[] words)
    {
        // The words must follow each other without a gap: friend name fits txt, friend, name but
        // not friend, new, name.
        for (int start = 0; start + words.Length <= name.Count; start++)
            if (words.Select((w, i) => name[start + i] == w).All(same => same))
                return true;
        return false;
    }

    /// <summary>"BtnClose_Right2" gives btn, close, right, 2.</summary>
    public static string[] Split(string name) => [.. Word().Matches(name).Select(m => m.Value.ToLowerInvariant())];

    /// <summary>
    /// A run of capitals leaves its last letter to the word after it: UIPanel2 gives ui, panel, 2.
    /// </summary>
    [GeneratedRegex("[A-Z]+(?![a-z])|[A-Z]?[a-z]+|[0-9]+")]
    private static partial Regex Word();
}
