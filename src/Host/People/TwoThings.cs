/*
 * Takes the last statement of a line and the question right after it apart. In has Parts cut the
 * line into runs of statements and questions, looks only at the last two runs, and turns a bare
 * "you?" into a full question that suits the statement. It returns null when the line does not end
 * in that order, or when nothing suits.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>"I failed my exam. what are you doing?" are two things, and a friend has a word for each.</summary>
/// <param name="Told">Null where the question is enough.</param>
sealed partial record TwoThings(string Told, string Asked)
{
    const int ShortestNews = 2;

    /// <summary>Null for what is one thing.</summary>
    public static TwoThings In(string line)
    {
        // Neighbours of one kind are merged in Parts, so told is the whole run of statements
        // before the last question; earlier runs are dropped.
        if (Parts(line) is not [.., { Asks: false } told, { Asks: true } asked] || new Message(told.Text).Length < ShortestNews) return null;
        if (!AsksBack().IsMatch(asked.Text)) return new(told.Text.TrimEnd('.'), asked.Text);
        // "I like jazz. you?" asks about jazz, "I'm dead. you?" how they are.
        if (Likes().Match(told.Text) is { Success: true } likes) return new(null, likes.Groups[1].Success ? $"do you like {likes.Groups[1].Value}?" : $"你喜欢{likes.Groups[2].Value}吗？");
        if (Slept().IsMatch(told.Text)) return new(null, line.Any(Glossary.IsChinese) ? "你睡得好吗？" : "did you sleep well?");
        return OfTheDay().IsMatch(told.Text) ? new(told.Text, line.Any(Glossary.IsChinese) ? "你今天过得怎么样？" : "how was your day?") : null;
    }

    /// <summary>What is told in one go stays together.</summary>
    static List<(string Text, bool Asks)> Parts(string line)
    {
        var parts = new List<(string Text, bool Asks)>();
        foreach (var sentence in (line.Any(Glossary.IsChinese) ? Clause() : Sentence()).Split(Unmarked().Replace(line, ". ")).Select(one => one.Trim()).Where(one => one.Any(char.IsLetter)))
        {
            var asks = new Message(sentence).IsQuestion || AsksBack().IsMatch(sentence);
            if (parts.Count > 0 && parts[^1].Asks == asks) parts[^1] = ($"{parts[^1].Text} {sentence}", asks);
            else parts.Add((sentence, asks));
        }
        return parts;
    }

    [GeneratedRegex(@"(?<=[.!?…\n。！？])\s+|(?<=[。！？\n])|\s+(?=(?:but|though) (?:also|i|i'm|im|my|now i)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Sentence();

    /// <summary>
    /// Commas and spaces cut here too, so "我很累，你呢" gives "我很累" and "你呢".
    /// </summary>
    [GeneratedRegex(@"(?<=[。！？!?\n…])\s*|[\s，,]+")]
    private static partial Regex Clause();

    /// <summary>Thumbs leave out the mark before a question.</summary>
    [GeneratedRegex(@"(?<=\S+ \S+ \S+)(?<!\b(?:know|wonder|idk|think|(?:tell|show|ask|asks|asked|let) me|ask|asked|asks|said|says|sure|if|that|this|what|how|when|where|who|why|because|like|people|and|or|but|so|of|about|than|to))[,]? (?=(?:(?:so|and|but|btw|anyway) )?(?:(?:do|did|are|r|have|can|could|would|will|were) (?:you|u|ya)\b|(?:what|how|where|when|who|why) (?:are|r|do|did|is|was|were|have|would) (?:you|u|ur|your|yours)\b|(?:what|how(?: often| much| long| many)?) (?:do|should|can) i\b|(?:what|where) am i\b|should i\b|(?:what|how) about (?:you|u)\b|hows (?:ur|your)|whats (?:ur|your|up)\b|wyd\b|hbu\b|wbu\b|wanna\b))", RegexOptions.IgnoreCase)]
    private static partial Regex Unmarked();

    /// <summary>
    /// Anchored at both ends: only a question with no subject of its own fits, not "what are you
    /// doing?".
    /// </summary>
    [GeneratedRegex(@"^\W*(?:(?:and |but |so )?(?:(?:what|how) about (?:you|yours?|u|urs?)|(?:and |n )?(?:you|u|yours?)|hbu|wbu|hows yours?|how(?:'s| is| was) yours?)|你呢|你们呢|你們呢)\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex AsksBack();

    [GeneratedRegex(@"^(?:(?:i|we) (?:really |kinda |also |just |so )*(?:like|love|hate|prefer|adore) ((?!(?:you|u|ya|myself|my life)\b)[\p{L}' ]+?)|我(?:很|超|最|比较|比較|不)?(?:喜欢|喜歡|爱|愛|讨厌|討厭)((?!你|妳|您|我?自己)[^，,。！？\s]+?))[\s.!，,。！]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Likes();

    [GeneratedRegex(@"\b(?:i'?m|today|tonight|my day|long|busy|just)\b|今天|今晚|刚|剛|累|忙|[困睏]", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheDay();

    [GeneratedRegex(@"\b(?:slept|sleep)\b|睡", RegexOptions.IgnoreCase)]
    private static partial Regex Slept();
}
