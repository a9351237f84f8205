using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People.Meaning;

/// <summary>Puts messages before the language model: English in pieces of words, Chinese in words that it has learned by themselves.</summary>
/// <param name="longest">Of those words.</param>
/// <param name="word">The number of such a word.</param>
sealed class MessageReader(WordPieces pieces, Glossary glossary, int longest, Func<string, bool> isWord, Func<string, int> word)
{
    /// <summary>How much is read of a message, and of what was before it.</summary>
    const int Longest = 36, LongestBefore = 24;

    const int Begin = 101, End = 102, Stop = 1012;

    /// <summary>So many messages before it.</summary>
    public const int Earlier = 3;

    public List<int> Read(string text)
    {
        if (!text.Any(Glossary.IsChinese)) return Plain(glossary.English(text));
        text = glossary.Shortened(text);
        var found = new List<int>();
        for (int at = 0, length; at < text.Length; at += length)
        {
            if (Glossary.IsChinese(text[at]))
            {
                length = Math.Min(longest, text.Length - at);
                while (length > 1 && !isWord(text.Substring(at, length))) length--;
                found.Add(word(text.Substring(at, length)));
                continue;
            }
            length = text.Skip(at).TakeWhile(c => !Glossary.IsChinese(c)).Count();
            found.AddRange(Plain(text.Substring(at, length).Replace('？', '?').Replace('！', '!').Replace('，', ',').Replace('。', '.')));
        }
        return found;
    }

    /// <summary>A message by itself, or an example.</summary>
    public int[] Alone(string text) => Join([], Read(text)).Pieces;

    List<int> Plain(string english) => pieces.Of(english, SentenceModel.Positions)[1..^1];

    /// <summary>What was said before, the last at the end, and then the message, with the place where it begins.</summary>
    public static (int[] Pieces, int Start) Join(IEnumerable<List<int>> before, List<int> text)
    {
        int[] now = [.. text.Take(Longest - 2), End], past = [.. before.TakeLast(Earlier).SelectMany((one, i) => i == 0 ? one : one.Prepend(Stop)).TakeLast(LongestBefore)];
        return past.Length == 0 ? ([Begin, .. now], 0) : ([Begin, .. past, End, .. now], past.Length + 2);
    }
}
