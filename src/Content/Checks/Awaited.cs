/*
 * Reads a list of names, tells whether a name is covered by it, and remembers which lines were of
 * use. Unused makes sense only after all names have been asked for through Has.
 */
using System.Collections.Generic;
using System.IO;

namespace Content.Checks;

/// <summary>content/awaited.txt: what the program asks for and will get with a later feature. A name may end in "*".</summary>
sealed class Awaited
{
    public const string Source = "content/awaited.txt";

    readonly List<(string Name, int Line)> lines = [];
    readonly HashSet<int> used = [];

    public Awaited(string repository)
    {
        int number = 0;
        foreach (string line in File.ReadLines(Path.Combine(repository, Source)))
        {
            // Counts blank lines and remarks too, so that messages name the file's real line.
            number++;
            if (line.Trim() is not ("" or ['#', ..]))
                lines.Add((line.Trim(), number));
        }
    }

    public bool Has(string name)
    {
        // The search goes on after a hit, so that every fitting line counts as used. Add is false
        // for a line already used, hence the "| true".
        bool has = false;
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
