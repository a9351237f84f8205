using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>Puts Chinese word by word into English, and what thumbs write into whole words, so that one language model is enough: content/talk/glossary.txt.</summary>
sealed partial class Glossary
{
    readonly Dictionary<string, string> words = [], slang = [];
    readonly Dictionary<char, char> shorter;
    readonly int longest;

    /// <param name="shorter">The lines of content/talk/short.txt.</param>
    public Glossary(string text, string shorter)
    {
        this.shorter = Pairs(shorter);
        foreach (var entry in Lines(text).SelectMany(line => line.Split(", ")))
            (IsChinese(entry[0]) ? words : slang)[entry[..entry.IndexOf(' ')]] = entry[entry.IndexOf(' ')..] is " -" ? " " : entry[entry.IndexOf(' ')..] + " ";
        longest = words.Keys.Max(word => word.Length);
    }

    public static Dictionary<char, char> Pairs(string text) => Lines(text).Skip(1).SelectMany(line => line.Split(' ')).DistinctBy(pair => pair[0]).ToDictionary(pair => pair[0], pair => pair[1]);

    public static bool IsChinese(char c) => c is >= '\u4E00' and <= '\u9FFF';

    static IEnumerable<string> Lines(string text) => text.Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#');

    /// <summary>Other languages stay as they are.</summary>
    public string English(string text)
    {
        if (!text.Any(IsChinese)) return Word().Replace(text, word => slang.TryGetValue(word.Value.ToLowerInvariant(), out var whole) ? whole.Trim() : word.Value).Trim();
        text = string.Concat(text.Select(c => shorter.GetValueOrDefault(c, c)));
        var english = new System.Text.StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            var length = Math.Min(longest, text.Length - at);
            while (length > 0 && !words.ContainsKey(text.Substring(at, length))) length--;
            if (length > 0) english.Append(words[text.Substring(at, length)]);
            else if (!IsChinese(text[at])) english.Append(text[at] switch { '，' => ',', '。' => '.', '？' => '?', '！' => '!', var c => c });
            at += Math.Max(1, length);
        }
        return string.Join(' ', english.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    [GeneratedRegex(@"\b[A-Za-z][A-Za-z0-9]*\b(?!')|\b2[a-z]+\b")]
    private static partial Regex Word();
}
