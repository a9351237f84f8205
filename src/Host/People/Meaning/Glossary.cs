/*
 * Turns a message into plain English words by lookup alone. The constructor sorts the entries into
 * Chinese words, slang words and sayings of several words. English sends text without Chinese to
 * Spelled, which mends apostrophes, drawn letters, slang and sayings in that order; other text it
 * shortens and walks through from left to right, taking the longest known word at each place.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>Puts Chinese word by word into English, and what thumbs write into whole words, so that one language model is enough: content/talk/glossary.txt.</summary>
sealed partial class Glossary
{
    /// <summary>
    /// Values keep a space at both ends so that neighbours don't run together; a lone space marks a
    /// word that is known but says nothing.
    /// </summary>
    readonly Dictionary<string, string> words = [], slang = new(StringComparer.OrdinalIgnoreCase);
    readonly List<(string Said, string Meant)> sayings = [];
    readonly Dictionary<char, char> shorter;
    readonly int longest;

    /// <param name="shorter">The lines of content/talk/short.txt.</param>
    public Glossary(string text, string shorter)
    {
        this.shorter = Pairs(shorter);
        // An entry is split at its first space, which it must have: "你好 hello" gives " hello " for
        // 你好. Of two entries for the same word the later one counts.
        foreach (var entry in Lines(text).SelectMany(line => line.Split(", ")))
            (IsChinese(entry[0]) ? words : slang)[entry[..entry.IndexOf(' ')]] = entry[entry.IndexOf(' ')..] is " -" ? " " : entry[entry.IndexOf(' ')..] + " ";
        // An underscore stands for a space. Such keys leave the slang, which is looked up one word
        // at a time; the list is made first because the loop removes from the dictionary.
        foreach (var saying in slang.Keys.Where(key => key.Contains('_')).ToList())
        {
            sayings.Add(($" {saying.Replace('_', ' ')} ", $" {slang[saying].Trim()} "));
            slang.Remove(saying);
        }
        // Bounds the search in English. Without a single Chinese word Max throws.
        longest = words.Keys.Max(word => word.Length);
    }

    /// <summary>
    /// Skips the first line that is neither empty nor a remark. Each pair is the character to
    /// replace and its replacement, parted by just one space; of pairs with the same first
    /// character the first counts.
    /// </summary>
    public static Dictionary<char, char> Pairs(string text) => Lines(text).Skip(1).SelectMany(line => line.Split(' ')).DistinctBy(pair => pair[0]).ToDictionary(pair => pair[0], pair => pair[1]);

    /// <summary>
    /// Marks such as '，' and the rarer characters outside this block don't count.
    /// </summary>
    public static bool IsChinese(char c) => c is >= '\u4E00' and <= '\u9FFF';

    /// <summary>Its Chinese words, with what they say in English; null for those that say nothing.</summary>
    public IEnumerable<(string Word, string English)> Chinese => words.Select(one => (one.Key, one.Value == " " ? null : one.Value.Trim()));

    public string Shortened(string text) => string.Concat(text.Select(c => shorter.GetValueOrDefault(c, c)));

    static IEnumerable<string> Lines(string text) => text.Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#');

    /// <summary>Other languages stay as they are.</summary>
    public string English(string text) => English(text, out _);

    /// <param name="lost">How much of the Chinese it doesn't know, from 0 to 1.</param>
    public string English(string text, out float lost)
    {
        lost = 0;
        if (!text.Any(IsChinese)) return Spelled(text);
        // Comes before the lookup, so the glossary's own words have to be in short characters to
        // be found.
        text = Shortened(text);
        var english = new System.Text.StringBuilder();
        for (var at = 0; at < text.Length;)
        {
            // Tries the longest piece first, so a word of two characters wins over an entry for
            // its first one. Length 0 means that nothing fits.
            var length = Math.Min(longest, text.Length - at);
            while (length > 0 && !words.ContainsKey(text.Substring(at, length))) length--;
            if (length > 0) english.Append(words[text.Substring(at, length)]);
            else if (char.IsAsciiLetter(text[at]))
            {
                // Digits belong to the word once a letter has begun it, so "b4" is looked up
                // whole.
                length = text.Skip(at).TakeWhile(char.IsAsciiLetterOrDigit).Count();
                english.Append(' ').Append(Whole(text.Substring(at, length))).Append(' ');
            }
            else if (IsChinese(text[at])) lost++;
            else english.Append(text[at] switch { '，' => ',', '。' => '.', '？' => '?', '！' => '!', var c => c });
            // What isn't a known word takes one step too, or the loop would never end.
            at += Math.Max(1, length);
        }
        // One unknown character among four Chinese ones gives 0.25. Words that say nothing are
        // known and don't count as lost.
        lost /= text.Count(IsChinese);
        return string.Join(' ', english.ToString().Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>In whole words, without drawn letters. Other languages stay as they are.</summary>
    public string Spelled(string text)
    {
        // The last case is "u ever" or "you ever" at the beginning.
        text = Unmarked().Replace(text, word => word.Value.ToLowerInvariant() switch { "its" => "it's", "id" => "i'd", "ill" => "i'll", _ => "have you ever" });
        // The inside rule has to run first: it makes "goood" into "good", which the other then
        // leaves alone; the other way round it would be "god". "Looove" is spared by the first,
        // because of the v, and becomes "love".
        text = InWholeWords(Drawn().Replace(DrawnInside().Replace(text, "$1$1"), "$1")).Trim();
        if (!text.Contains(' ')) return text;
        // With a space at both ends a saying is also found at the beginning and the end, and only
        // as whole words.
        text = $" {text} ";
        foreach (var (said, meant) in sayings) text = text.Replace(said, meant, StringComparison.OrdinalIgnoreCase);
        return text.Trim();
    }

    string Whole(string word) => slang.TryGetValue(word, out var whole) ? whole.Trim() : word;

    /// <summary>Most words already are: thousands of phrases are read at a start.</summary>
    string InWholeWords(string text)
    {
        // Stays null until a word changes, so that most texts come back without a copy.
        System.Text.StringBuilder whole = null;
        var done = 0;
        var known = slang.GetAlternateLookup<ReadOnlySpan<char>>();
        foreach (var word in Word().EnumerateMatches(text))
        {
            if (!known.TryGetValue(text.AsSpan(word.Index, word.Length), out var meant)) continue;
            (whole ??= new()).Append(text, done, word.Index - done).Append(meant.AsSpan().Trim());
            // Up to here the text is copied; the rest follows with the next match or at the end.
            done = word.Index + word.Length;
        }
        return whole == null ? text : whole.Append(text, done, text.Length - done).ToString();
    }

    /// <summary>"Ill take it", at the beginning of a sentence.</summary>
    [GeneratedRegex(@"(?<=^(?:(?:ok|okay|yeah|yes|no|but|and|so|well|like|lol|omg|cuz|because|maybe|i think|i guess|i hope),? )*)(?:its(?= (?!own\b|name|tail|head|eyes|mum|mom|way\b))|id(?= \p{L})|(?:yo)?u ever|ill(?= (?!and\b|in\b|again|since|for\b|today|at\b|with\b)\p{L}))\b", RegexOptions.IgnoreCase)]
    private static partial Regex Unmarked();

    /// <summary>"Sooo" is "so".</summary>
    [GeneratedRegex(@"([a-z])\1{2,}", RegexOptions.IgnoreCase)]
    private static partial Regex Drawn();

    /// <summary>But "goood" is "good".</summary>
    [GeneratedRegex(@"(?<=[a-z])([eo])\1{2,}(?=[a-uw-z])", RegexOptions.IgnoreCase)]
    private static partial Regex DrawnInside();

    /// <summary>
    /// What stands right before an apostrophe is left alone. Of words that begin with a digit, only
    /// those with a 2 and small letters count.
    /// </summary>
    [GeneratedRegex(@"\b[A-Za-z][A-Za-z0-9]*\b(?!')|\b2[a-z]+\b")]
    private static partial Regex Word();
}
