using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace Host.People;

/// <summary>
/// How one person writes, so that one knows them without their name. "writes:" in people.txt: "proper" with capitals and full stops, "small" without
/// any, "loud" with exclamation marks, "soft" with a ~ at the end; then emoji, and little words for the end.
/// </summary>
sealed class Hand
{
    const int Seldom = 3, NameInEnglish = 3;
    static readonly string[] ways = ["plain", "small", "proper", "loud", "soft"];

    /// <summary>Nobody giggles at bad news.</summary>
    static readonly string[] serious = ["hug", "sad", "angry", "facepalm", "think"];

    readonly string way;
    readonly string[] ends;

    /// <param name="writes">Null for those who have no way of their own: it goes by their temper.</param>
    public Hand(Profile who, string writes)
    {
        var words = (writes ?? who.Temper switch { "lively" => "loud", "calm" => "proper", "warm" => who.Gender == 2 ? "soft" : "plain", _ => "small" }).Split(' ');
        (way, ends) = (ways.Contains(words[0]) ? words[0] : "plain", [.. words.Skip(1)]);
    }

    /// <summary>What a line begins with that was made for it.</summary>
    public string Begin(string thing) => way == "proper" && thing.Length > 0 ? char.ToUpperInvariant(thing[0]) + thing[1..] : thing;

    /// <summary>The same each time for the same words.</summary>
    public string Write(string text, string mood)
    {
        if (text.Length == 0 || text[0] == '[') return text;
        // Somebody's name may be written in other letters than what is said to them.
        var isLatin = text.Count(char.IsAsciiLetter) > NameInEnglish * text.Count(c => c > '\u0E00' && char.IsLetter(c));
        if (isLatin) text = way switch
        {
            "proper" => Proper(text),
            "small" => Small(text).TrimEnd('.'),
            "loud" when !serious.Contains(mood) && (char.IsLetter(text[^1]) || text[^1] == '.') => text.TrimEnd('.') + "!",
            "soft" when !IsSad(mood) && char.IsLetter(text[^1]) => text + "~",
            _ => text,
        };
        else
        {
            if (way != "proper") text = text.TrimEnd('。');
            if (char.IsLetter(text[^1])) text += way switch { "proper" => "。", "loud" when !serious.Contains(mood) => "！", "soft" when !IsSad(mood) => "～", _ => "" };
        }
        var number = Number(text);
        if (ends.Length == 0 || serious.Contains(mood) || number % Seldom != 0 || char.IsSurrogate(text[^1]) || text[^1] is '\uFE0F' or '❤' || text.Contains('*')) return text;
        var end = ends[number / Seldom % ends.Length];
        return isLatin || !char.IsAsciiLetter(end[0]) ? $"{text} {end}" : text;
    }

    static bool IsSad(string mood) => mood is "hug" or "sad";

    /// <summary>Stays the same from run to run.</summary>
    public static int Number(string text) => (int)(text.Aggregate(2166136261u, (sum, c) => (sum ^ c) * 16777619u) >> 4);

    /// <summary>Only names keep their capitals.</summary>
    static string Small(string text)
    {
        var words = text.Split(' ');
        for (var i = 0; i < words.Length; i++)
        {
            var isFirst = i == 0 || words[i - 1].TrimEnd('"', '”') is [.., '.' or '!' or '?' or ':'];
            var plain = words[i].TrimEnd('.', ',', '!', '?', '…');
            if (plain == "I" || plain.StartsWith("I'", StringComparison.Ordinal) || plain.StartsWith("I’", StringComparison.Ordinal)
                || isFirst && plain.Length > 0 && char.IsUpper(plain[0]) && !plain.Skip(1).Any(char.IsUpper) && !names.Value.Contains(plain) && !words.Skip(1).Any(word => word != words[i] && word.StartsWith(plain, StringComparison.Ordinal)))
                words[i] = char.ToLowerInvariant(words[i][0]) + words[i][1..];
        }
        return string.Join(' ', words);
    }

    static readonly Lazy<HashSet<string>> names = new(() => [.. Profiles.All.Concat(Neighbours.All.Select(one => one.Who)).Select(who => who.Name)]);

    static string Proper(string text)
    {
        var written = new StringBuilder(text.Length + 1);
        var isStart = true;
        foreach (var c in text)
        {
            written.Append(isStart ? char.ToUpperInvariant(c) : c);
            if (char.IsLetterOrDigit(c)) isStart = false;
            if (c is '.' or '!' or '?') isStart = true;
        }
        if (char.IsLetterOrDigit(text[^1])) written.Append('.');
        return written.ToString();
    }
}
