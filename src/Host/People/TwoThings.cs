using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>One of the things that somebody said in one go.</summary>
sealed record Heard(string Text, IReadOnlyList<Meant> Meant);

/// <summary>"I failed my exam. what are you doing?" are two things, and a friend has a word for each.</summary>
/// <param name="Reaction">The topic of answers.txt that is enough for the first; null where it wants an answer.</param>
sealed partial record TwoThings(Heard First, string Reaction, Heard Then)
{
    const int ShortestNews = 2, ShortestOther = 3;

    /// <summary>Questions about the friend, which have little to do with the news beside them.</summary>
    static readonly string[] aboutThem = ["how are you", "your day", "doing now", "your sleep", "your plans", "your food today", "where are you"];

    /// <summary>Null for what is one thing.</summary>
    /// <param name="whole">What the line means, taken as one.</param>
    public static TwoThings In(Sense sense, string line, List<Meant> whole)
    {
        var parts = Parts(line);
        if (parts.Count < 2) return null;
        var (first, then) = (parts[^2], parts[^1]);
        if (then.Asks && !first.Asks)
        {
            if (new Message(first.Text).Length < ShortestNews) return null;
            var reaction = Reacting(sense, first.Text);
            if (AsksBack().IsMatch(then.Text))
            {
                // "I like jazz. you?" asks about jazz, "I'm dead. you?" how they are.
                if (Likes().Match(first.Text) is { Success: true } likes) return new(null, null, new(likes.Groups[1].Success ? $"do you like {likes.Groups[1].Value}?" : $"你喜欢{likes.Groups[2].Value}吗？", []));
                return reaction != null || OfTheDay().IsMatch(first.Text) ? new(null, reaction, new(line, [new("your day", 1, false)])) : null;
            }
            var meaning = sense.Topics(then.Text);
            // "I bought a cactus, how often do I water it" only asks.
            if (reaction == null) return meaning is [{ IsRough: false }, ..] && whole is not [{ IsRough: false }, ..] ? new(null, null, new(then.Text, meaning)) : null;
            return meaning is not [{ IsRough: false }, ..] && whole is [{ IsRough: false }, ..] ? null : new(null, reaction, new(then.Text, meaning));
        }
        if (first.Asks)
        {
            if (new Message(then.Text).Length < ShortestOther || Refers().IsMatch(then.Text) || sense.Topics(first.Text) is not [{ IsRough: false } asked, ..] about || !aboutThem.Contains(asked.Topic)) return null;
            var meant = Understanding.Of(sense, then.Text);
            return meant is [{ IsRough: false } told, ..] && told.Topic != asked.Topic || !then.Asks && sense.IsGood(then.Text) != null ? new(new(first.Text, about), null, new(then.Text, meant)) : null;
        }
        // Good news with bad news beside it, or the other way round.
        return !Refers().IsMatch(then.Text) && sense.IsGood(first.Text) is { } wasGood && sense.IsGood(then.Text) == !wasGood
            ? new(null, Reacting(wasGood), new(then.Text, Understanding.Of(sense, then.Text))) : null;
    }

    static string Reacting(Sense sense, string text) => Likes().IsMatch(text) ? null : sense.IsGood(text) is { } isGood ? Reacting(isGood) : null;

    static string Reacting(bool isGood) => isGood ? "glad first" : "sorry first";

    /// <summary>What is told in one go stays together, unless a "but" parts it.</summary>
    internal static List<(string Text, bool Asks)> Parts(string line)
    {
        var parts = new List<(string Text, bool Asks)>();
        foreach (var sentence in (line.Any(Glossary.IsChinese) ? Clause() : Sentence()).Split(Unmarked().Replace(line, ". ")).Select(one => one.Trim()).Where(one => one.Any(char.IsLetter)))
        {
            var asks = new Message(sentence).IsQuestion || AsksBack().IsMatch(sentence);
            if (parts.Count > 0 && parts[^1].Asks == asks && (asks || !Contrast().IsMatch(sentence))) parts[^1] = ($"{parts[^1].Text} {sentence}", asks);
            else parts.Add((Contrast().Replace(sentence, ""), asks));
        }
        return parts;
    }

    /// <summary>What they answer to the first, without a question: the second goes on.</summary>
    public static string[] WithoutAsking(string[] texts) => [.. texts.Select(text => AsksAtEnd().Replace(text, "")).Where(text => text.Any(char.IsLetter))];

    [GeneratedRegex(@"(?<=[.!?…\n。！？])\s+|(?<=[。！？\n])|\s+(?=(?:but|though) (?:also|i|i'm|im|my|now i)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Sentence();

    [GeneratedRegex(@"(?<=[。！？!?\n…])\s*|[\s，,]+")]
    private static partial Regex Clause();

    /// <summary>Thumbs leave out the mark before a question.</summary>
    [GeneratedRegex(@"(?<=\S+ \S+ \S+)(?<!\b(?:know|wonder|idk|think|(?:tell|show|ask|asks|asked|let) me|ask|asked|asks|said|says|sure|if|that|this|what|how|when|where|who|why|because|like|people|and|or|but|so|of|about|than|to))[,]? (?=(?:(?:so|and|but|btw|anyway) )?(?:(?:do|did|are|r|have|can|could|would|will|were) (?:you|u|ya)\b|(?:what|how|where|when|who|why) (?:are|r|do|did|is|was|were|have|would) (?:you|u|ur|your|yours)\b|(?:what|how(?: often| much| long| many)?) (?:do|should|can) i\b|should i\b|(?:what|how) about (?:you|u)\b|hows (?:ur|your)|whats (?:ur|your|up)\b|wyd\b|hbu\b|wbu\b|wanna\b))", RegexOptions.IgnoreCase)]
    private static partial Regex Unmarked();

    [GeneratedRegex("^(?:(?:but|though|on the other hand|(?:the )?(?:good|bad) news is)[, ]+(?:also )?|但是?|可是|不过|不過)", RegexOptions.IgnoreCase)]
    private static partial Regex Contrast();

    [GeneratedRegex(@"^\W*(?:(?:and |but |so )?(?:(?:what|how) about (?:you|yours?|u|urs?)|(?:and |n )?(?:you|u|yours?)|hbu|wbu|hows yours?|how(?:'s| is| was) yours?)|你呢|你们呢|你們呢)\W*$", RegexOptions.IgnoreCase)]
    private static partial Regex AsksBack();

    [GeneratedRegex(@"^(?:(?:i|we) (?:really |kinda |also |just |so )*(?:like|love|hate|prefer|adore) ([\p{L}' ]+?)|我(?:很|超|最|比较|比較|不)?(?:喜欢|喜歡|爱|愛|讨厌|討厭)([^，,。！？\s]+?))[\s.!，,。！]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Likes();

    [GeneratedRegex(@"\b(?:i'?m|today|tonight|my day|long|busy|just)\b|今天|今晚|刚|剛|累|忙|[困睏]", RegexOptions.IgnoreCase)]
    private static partial Regex OfTheDay();

    /// <summary>Speaks of what was said just before.</summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|also|because|cause|bc) )?(?:it|its|it's|he|she|they|that|that's|thats|this|those|these)\b|^(?:他|她|它|这|這|那|因为|因為)", RegexOptions.IgnoreCase)]
    private static partial Regex Refers();

    [GeneratedRegex(@"(?<=[.!?…~。！？～])\s*[^.!?…~。！？～]+[?？][^\p{L}]*$")]
    private static partial Regex AsksAtEnd();
}
