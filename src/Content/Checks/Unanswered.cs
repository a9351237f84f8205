/*
 * Loads a list of excused names and keeps track of which lines were needed. Call Has for all names
 * before Unused, which reports the lines that matched nothing so far.
 */
using System.Collections.Generic;
using System.IO;

namespace Content.Checks;

/// <summary>content/unanswered.txt: what the program names and nothing answers, with the reasons. A name may end in "*".</summary>
sealed class Unanswered
{
    public const string Source = "content/unanswered.txt";

    readonly List<(string Name, int Line)> lines = [];
    readonly HashSet<int> used = [];

    public Unanswered(string repository)
    {
        // Counts blank and # lines too, so reported numbers fit the file.
        int number = 0;
        foreach (string line in File.ReadLines(Path.Combine(repository, Source)))
        {
            number++;
            if (line.Trim() is not ("" or ['#', ..]))
                lines.Add((line.Trim(), number));
        }
    }

    public bool Has(string name)
    {
        bool has = false;
        // Doesn't stop at the first match: "a.b" marks both "a.b" and "a.*" as used.
        foreach (var (known, number) in lines)
            if (known == name || known.EndsWith('*') && name.StartsWith(known[..^1]))
                has |= used.Add(number) | true;
        return has;
    }

    public IEnumerable<string> Unused()
    {
        foreach (var (name, number) in lines)
            if (!used.Contains(number))
                yield return $"{Source}:{number}: {name} is there by now, or nobody asks for it any more; take the line out";
    }
}
