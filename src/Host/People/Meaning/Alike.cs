using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>Which Chinese words are alike, in short characters: the lines of content/talk/things-chinese.txt.</summary>
sealed partial class Alike
{
    /// <summary>By how they begin.</summary>
    readonly Dictionary<char, (string Word, int Line)[]> words;

    public Alike(string things) => words = things.Split('\n').Where(line => line.Length > 1 && line[0] is not (' ' or '#' or '('))
        .SelectMany((line, i) => line.Split('|')[0].TrimStart('=').Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(word => (Word: word, Line: i)))
        .GroupBy(one => one.Word[0]).ToDictionary(group => group.Key, group => group.ToArray());

    /// <summary>The lines that a message has a word of, what it ends with first: that is what it tells. "On the bus" only tells where.</summary>
    public IEnumerable<(int Line, bool IsFirst)> In(string text)
    {
        var (found, aside) = (new List<(int Line, bool)>(), new List<(int Line, bool)>());
        for (var i = text.Length - 1; i >= 0; i--)
            if (words.TryGetValue(text[i], out var all))
                foreach (var (word, line) in all)
                    if (string.CompareOrdinal(text, i, word, 0, word.Length) == 0) (i > 0 && text[i - 1] is '在' or '从' ? aside : found).Add((line, Before().IsMatch(text.AsSpan(0, i))));
        return found.Concat(aside).DistinctBy(one => one.Line);
    }

    /// <summary>What may stand before whom or what a sentence is about.</summary>
    [GeneratedRegex("^(?:今天|昨天|昨晚|早上|刚刚|刚才|刚|结果|然后|后来|最后|那个|这个|我们|我|有个|，| )*$")]
    private static partial Regex Before();
}
