/*
 * Finds a listed phrase in a message and hands back what its * stood for. List is the way to make
 * phrases, and Fits chooses among three tests: a sign in brackets is looked up among the message's
 * signs, a text without Latin letters or * is searched as a substring, and the rest is compared
 * word by word through FitsAt and IsSame.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Host.People;

/// <summary>Words to listen for. A * stands for any words, one when others follow it.</summary>
sealed class Phrase
{
    const int LongestEcho = 4;
    static readonly string[] denials = ["not", "isnt", "wasnt", "arent", "dont", "didnt", "never", "hardly"];
    static readonly string[] questionWords = ["what", "where", "when", "which", "who", "why", "how"];
    /// <summary>
    /// With "like" the "d" accepts "liked", with "walk" the "in" accepts "walkin". The stem must
    /// stay unchanged, so "liking" doesn't count as "like".
    /// </summary>
    static readonly string[] endings = ["", "s", "es", "d", "ed", "ing", "in"];

    static readonly Dictionary<string, string> fromTheOtherSide = new()
    {
        ["i"] = "you", ["me"] = "you", ["my"] = "your", ["mine"] = "yours", ["myself"] = "yourself", ["am"] = "are", ["you"] = "me", ["your"] = "my", ["yours"] = "mine", ["yourself"] = "myself",
    };

    readonly string text;
    /// <summary>
    /// Null means there are no words to compare, and Fits searches the text itself.
    /// </summary>
    readonly string[] words;

    Phrase(string text)
    {
        this.text = text;
        // Only the words come from the glossary's spelling; the field keeps the text as listed,
        // which IsAll, OnlyAsks and the test for signs compare with.
        if (Talk.Glossary.Spelled(text) is { Length: > 0 } spelled) text = spelled;
        words = text.Any(c => char.IsAsciiLetter(c)) || text.Contains('*') ? [.. Message.Words(text)] : null;
    }

    /// <summary>
    /// Empty entries are dropped, so a phrase has at least one character and Fits may look at
    /// text[0].
    /// </summary>
    public static Phrase[] List(string phrases) => [.. phrases.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(p => new Phrase(p))];

    /// <summary>Stands in questions about anything.</summary>
    public bool OnlyAsks => questionWords.Contains(text);

    /// <summary>Of more than one word.</summary>
    public bool IsClear => text.Contains(' ');

    /// <summary>The message says nothing else.</summary>
    public bool IsAll(string chinese) => chinese.Trim('啊', '呀', '呢', '嘛', '哦', '喔', ' ', '!', '！', '?', '？', '…', '。') == text;

    /// <summary>What the * stands for comes back turned around ("my cat" as "your cat"); null when that is too much to repeat.</summary>
    public bool Fits(Message message, out string echo)
    {
        echo = null;
        if (text[0] == '[') return message.Signs.Contains(text);
        if (words == null) return message.Text.Contains(text, StringComparison.Ordinal);
        // Tries every position and takes the first that fits. A denied place is only passed over:
        // in "not great but great" the second one still counts. A phrase longer than the message
        // never enters the loop.
        for (var start = 0; start + words.Length <= message.Spoken.Count; start++)
            if (!IsDenied(message.Spoken, start) && FitsAt(message.Spoken, start, out echo)) return true;
        return false;
    }

    /// <summary>"Not so great" isn't great.</summary>
    bool IsDenied(List<string> spoken, int start) =>
        words.Length == 1 && start > 0 && (denials.Contains(spoken[start - 1]) || start > 1 && denials.Contains(spoken[start - 2]) && spoken[start - 1] is ("so" or "very" or "that" or "too" or "really" or "a" or "much"));

    bool FitsAt(List<string> spoken, int start, out string echo)
    {
        echo = null;
        for (var i = 0; i < words.Length; i++)
        {
            var word = spoken[start + i];
            if (words[i] != "*")
            {
                if (!IsSame(word, words[i])) return false;
                continue;
            }
            if (Message.IsMark(word)) return false;
            // A * in the middle takes exactly one word, a * at the end everything up to the next
            // mark: "i love *" on "i love my cat !" takes "my cat" and echoes "your cat".
            var said = i + 1 < words.Length ? [word] : spoken.Skip(start + i).TakeWhile(w => !Message.IsMark(w)).ToList();
            // Over four words the echo is null, yet the phrase still fits. With several * the last
            // one decides the echo.
            echo = said.Count > LongestEcho ? null : string.Join(' ', said.Select(w => fromTheOtherSide.GetValueOrDefault(w, w)));
        }
        return true;
    }

    /// <summary>Whatever its ending.</summary>
    public static bool IsSame(string said, string word)
    {
        // Short words get no endings, or "is" would pass for "i" and "notes" for "not".
        if (word.Length < 3 || word == "not") return said == word || Message.IsDrawn(said) && Message.Short(said) == word;
        if (Message.IsDrawn(said)) return Message.Short(said) == Message.Short(word);
        return said.StartsWith(word, StringComparison.Ordinal) && endings.Contains(said[word.Length..]);
    }
}
