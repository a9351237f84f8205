/*
 * Turns a short statement around so that it speaks to the one who made it, or gives null where
 * that would likely go wrong. Of cleans the message, then handles Chinese by swapping one
 * character and other text by cutting it to its first part, testing it and passing it to Turned.
 * The result is in small letters and has no question mark.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Gives back news from the other side, as one does who can't believe it: "my dog can open the fridge" is "your dog can open the fridge?".</summary>
static partial class Mirror
{
    /// <summary>
    /// The first two count words, the others Chinese characters; all four limits are themselves
    /// allowed.
    /// </summary>
    const int Shortest = 3, Longest = 11, ShortestChinese = 5, LongestChinese = 14;

    /// <summary>
    /// Keys are whole words in small letters with straight apostrophes. It goes one way only;
    /// Subject keeps out texts with "you".
    /// </summary>
    static readonly Dictionary<string, string> other = new()
    {
        ["i"] = "you", ["me"] = "you", ["my"] = "your", ["mine"] = "yours", ["myself"] = "yourself", ["we"] = "you", ["us"] = "you", ["our"] = "your", ["ours"] = "yours",
        ["i'm"] = "you're", ["im"] = "you're", ["i've"] = "you've", ["ive"] = "you've", ["i'll"] = "you'll", ["i'd"] = "you'd", ["we're"] = "you're", ["we've"] = "you've", ["we'll"] = "you'll",
    };

    /// <summary>Null for what doesn't turn around well: more than one sentence, or one about both.</summary>
    public static string Of(string message)
    {
        // Small letters and straight apostrophes come first because the patterns and the table
        // know nothing else. End marks go before Ends runs, so "lost my keys lol!!" also loses its
        // "lol". A "?" is left in, and Plain and Chinese refuse it.
        var text = Sighs().Replace(message.Trim().ToLowerInvariant().Replace('’', '\''), "").TrimEnd('.', '!', ' ', '。', '！', '~');
        text = Ends().Replace(text, "");
        if (text.Any(Meaning.Glossary.IsChinese))
        {
            // Only the first clause counts: "我今天买了新手机，很开心" becomes "你今天买了新手机".
            text = text.Split(' ', '，', ',')[0];
            return Chinese().IsMatch(text) && text.Length is >= ShortestChinese and <= LongestChinese ? text.Replace('我', '你') : null;
        }
        // "I got" goes without saying.
        if (Unsaid().IsMatch(text)) text = "i " + text;
        // Both cuts below search from the fifth word, so at least four remain. Math.Min keeps the
        // start inside short arrays, where FindIndex would throw.
        var words = text.Split(' ');
        // A second sentence without a mark.
        if (Array.FindIndex(words, Math.Min(words.Length, Shortest + 1), word => word is "i" or "i'm" or "i've") is > 0 and var next && !Joins(words[next - 1])) words = (text = string.Join(' ', words[..next]).TrimEnd(',')).Split(' ');
        // What comes first is enough.
        if (words.Length > Longest && Array.FindIndex(words, Math.Min(words.Length, Shortest + 1), word => word is "and" or "but" or "because" or "so" or "when" or "while" or "then" or "unless" or "since") is > 0 and var end) words = (text = string.Join(' ', words[..end]).TrimEnd(',')).Split(' ');
        // Tested after the cuts, since they may bring a long message within the limits.
        if (words.Length is < Shortest or > Longest || !Plain().IsMatch(text) || !Subject().IsMatch(text)) return null;
        return Turned(text);
    }

    /// <summary>Word by word.</summary>
    public static string Turned(string text)
    {
        // The verb is changed by looking at the old words, because "i" has already become "you" in
        // the new ones. "i was late" gives "you were late", while "my dog was late" keeps its
        // "was".
        var words = text.Split(' ');
        var turned = words.Select(word => other.GetValueOrDefault(word, word)).ToList();
        for (var i = 1; i < turned.Count; i++)
            if (words[i - 1] == "i") turned[i] = turned[i] switch { "am" => "are", "was" => "were", "wasn't" => "weren't", var word => word };
        return string.Join(' ', turned);
    }

    /// <summary>
    /// After these words an "i" goes on with the same sentence, as in "my mom said that i won", so
    /// nothing is cut.
    /// </summary>
    static bool Joins(string word) => word is "and" or "but" or "because" or "that" or "when" or "while" or "if" or "what" or "how" or "where" or "than" or "as" or "until" or "before" or "after" or "unless" or "thing" or "one" or "everything" or "all";

    [GeneratedRegex(@"^(?:(?:ok|okay|so|well|dude|bro|bruh|man|anyway|also|like|honestly|update|haha|hahaha|lol|ugh|omg|oh|wow|ouch|hey|and|btw|guess what|oh no|oh man|yay|hm|hmm|唉|哇|啊|哈哈)[,!. ]+)+")]
    private static partial Regex Sighs();

    /// <summary>
    /// The space or comma in front is required, or "tattoo" would lose its "too".
    /// </summary>
    [GeneratedRegex(@"(?:[ ,]+(?:lol|haha|hahaha|tbh|ngl|omg|lmao|again lol|rn|though|tho|anyway|too|ugh|wtf|btw|luckily|actually))+$")]
    private static partial Regex Ends();

    /// <summary>
    /// Any mark left inside, such as a comma or full stop, means more than one plain sentence and
    /// is refused.
    /// </summary>
    [GeneratedRegex(@"^[\p{L}\p{N}' -]+$")]
    private static partial Regex Plain();

    [GeneratedRegex(@"^(?:just )?(?:got|went|found|lost|saw|made|bought|finished|started|met|forgot|ate|spent|broke|dropped|quit)\b")]
    private static partial Regex Unsaid();

    /// <summary>"You" would turn into "I" or "me": nobody can tell without more grammar.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:you|your|u|ur|you're|yours|i think|i guess|i feel|and i|but i)\b)(?:i|i'm|im|i've|ive|my|we|we're|we've|our|the|a|an|someone|somebody|there's|there is|there are|there was|he|she|they|his|her|their|nobody|everyone|everybody|\p{L}+ and i)\b")]
    private static partial Regex Subject();

    /// <summary>
    /// Refuses clauses that lean on something said before, end in a particle, or hold 你, Latin
    /// letters or marks.
    /// </summary>
    [GeneratedRegex(@"^(?!(?:就|也|还|還|但|可是|因为|因為|不过|不過|反正|其实|其實|然后|然後|所以|他|她|它)|.*(?:吧|呢|啊|呀|哈|嘛|吗|嗎)$)[^你您,，?？.。a-z]+$")]
    private static partial Regex Chinese();
}
