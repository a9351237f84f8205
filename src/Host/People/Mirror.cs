using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Gives back news from the other side, as one does who can't believe it: "my dog can open the fridge" is "your dog can open the fridge?".</summary>
static partial class Mirror
{
    const int Shortest = 3, Longest = 11, LongestChinese = 14;

    static readonly Dictionary<string, string> other = new()
    {
        ["i"] = "you", ["me"] = "you", ["my"] = "your", ["mine"] = "yours", ["myself"] = "yourself", ["we"] = "you", ["us"] = "you", ["our"] = "your", ["ours"] = "yours",
        ["i'm"] = "you're", ["im"] = "you're", ["i've"] = "you've", ["ive"] = "you've", ["i'll"] = "you'll", ["i'd"] = "you'd", ["we're"] = "you're", ["we've"] = "you've", ["we'll"] = "you'll",
    };

    /// <summary>Null for what doesn't turn around well: more than one sentence, or one about both.</summary>
    public static string Of(string message)
    {
        var text = Sighs().Replace(message.Trim().ToLowerInvariant().Replace('’', '\''), "").TrimEnd('.', '!', ' ', '。', '！', '~');
        text = Ends().Replace(text, "");
        if (Chinese().Match(text) is { Success: true }) return text.Length <= LongestChinese ? text.Replace('我', '你') : null;
        var words = text.Split(' ');
        if (words.Length is < Shortest or > Longest || !Plain().IsMatch(text) || !Subject().IsMatch(text)) return null;
        var turned = words.Select(word => other.GetValueOrDefault(word, word)).ToList();
        for (var i = 1; i < turned.Count; i++)
            if (words[i - 1] == "i") turned[i] = turned[i] switch { "am" => "are", "was" => "were", "wasn't" => "weren't", var word => word };
        return string.Join(' ', turned);
    }

    [GeneratedRegex(@"^(?:(?:ok|okay|so|well|haha|hahaha|lol|ugh|omg|oh|wow|ouch|hey|and|btw|guess what|oh no|oh man|yay|hm|hmm|唉|哇|啊|哈哈)[,!. ]+)+")]
    private static partial Regex Sighs();

    [GeneratedRegex(@"(?:[ ,]+(?:lol|haha|hahaha|tbh|ngl|omg|lmao|again lol|rn))+$")]
    private static partial Regex Ends();

    [GeneratedRegex(@"^[\p{L}\p{N}' -]+$")]
    private static partial Regex Plain();

    /// <summary>"You" would turn into "I" or "me": nobody can tell without more grammar.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:you|your|u|ur|you're|yours|i think|i guess|i feel|and i|but i)\b)(?:i|i'm|im|i've|ive|my|we|we're|we've|our|the|a|an|someone|somebody|there's|there is|there are|there was|he|she|they|his|her|their|nobody|everyone|everybody|\p{L}+ and i)\b")]
    private static partial Regex Subject();

    [GeneratedRegex(@"^(?=.*我)[^你您,，?？.。a-z]+$")]
    private static partial Regex Chinese();
}
