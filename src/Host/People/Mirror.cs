using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Gives back news from the other side, as one does who can't believe it: "my dog can open the fridge" is "your dog can open the fridge?".</summary>
static partial class Mirror
{
    const int Shortest = 3, Longest = 11, ShortestChinese = 5, LongestChinese = 14, ShortestAgain = 4, LongestAgain = 13;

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
        if (text.Any(Meaning.Glossary.IsChinese))
        {
            text = text.Split(' ', '，', ',')[0];
            return Chinese().IsMatch(text) && text.Length is >= ShortestChinese and <= LongestChinese ? text.Replace('我', '你') : null;
        }
        // "I got" goes without saying.
        if (Unsaid().IsMatch(text)) text = "i " + text;
        var words = text.Split(' ');
        // A second sentence without a mark.
        if (Array.FindIndex(words, Math.Min(words.Length, Shortest + 1), word => word is "i" or "i'm" or "i've") is > 0 and var next && !Joins(words[next - 1])) words = (text = string.Join(' ', words[..next]).TrimEnd(',')).Split(' ');
        // What comes first is enough.
        if (words.Length > Longest && Array.FindIndex(words, Math.Min(words.Length, Shortest + 1), word => word is "and" or "but" or "because" or "so" or "when" or "while" or "then" or "unless" or "since") is > 0 and var end) words = (text = string.Join(' ', words[..end]).TrimEnd(',')).Split(' ');
        if (words.Length is < Shortest or > Longest || !Plain().IsMatch(text) || !Subject().IsMatch(text)) return null;
        return Turned(text);
    }

    /// <summary>A few Chinese words of it, from the other side, for who can't believe them: "你房間才三坪"; null where that would sound odd.</summary>
    /// <param name="message">In short characters.</param>
    public static string Again(string message) => Quoted().Replace(Breaks().Replace(message, " "), "").Split(' ').Reverse().Select(part => LeadsOn().Replace(part, "")).Where(part => part.Length is >= ShortestAgain and <= LongestAgain && Tells().IsMatch(part))
        .OrderByDescending(Counts).FirstOrDefault()?.Replace('我', '你');

    /// <summary>A number is what one stumbles over.</summary>
    public static bool Counts(string part) => Number().IsMatch(part);

    /// <summary>The whole, where it is only a thing, a place or a time: "凌晨两点".</summary>
    public static string Word(string message) => Thing().IsMatch(message) ? message : null;

    /// <summary>What they end with, from the other side: "your dating profile" of "my mum found my dating profile"; null where there is nothing to take up.</summary>
    public static string End(string message)
    {
        var text = Aside().Replace(Ends().Replace(message.Trim().ToLowerInvariant().Replace('’', '\'').TrimEnd('.', '!', ' ', '~'), ""), "");
        if (Piece().Match(text) is { Success: true } piece) return Turned(piece.Groups[1].Value);
        if (text.StartsWith("not ", StringComparison.Ordinal) || text.Count(c => c == ' ') < 2 || Last().Match(text) is not { Success: true } last) return null;
        // What one is needs no taking up, where one is does.
        return Is().IsMatch(text) && !Place().IsMatch(last.Value) ? null : Turned(last.Value.Trim());
    }

    /// <summary>Word by word.</summary>
    public static string Turned(string text)
    {
        var words = text.Split(' ');
        var turned = words.Select(word => other.GetValueOrDefault(word, word)).ToList();
        for (var i = 1; i < turned.Count; i++)
            if (words[i - 1] == "i") turned[i] = turned[i] switch { "am" => "are", "was" => "were", "wasn't" => "weren't", var word => word };
        return string.Join(' ', turned);
    }

    static bool Joins(string word) => word is "and" or "but" or "because" or "that" or "when" or "while" or "if" or "what" or "how" or "where" or "than" or "as" or "until" or "before" or "after" or "unless" or "thing" or "one" or "everything" or "all";

    [GeneratedRegex(@"^(?:(?:ok|okay|so|well|dude|bro|bruh|man|anyway|also|like|honestly|update|haha|hahaha|lol|ugh|omg|oh|wow|ouch|hey|and|btw|guess what|oh no|oh man|yay|hm|hmm|唉|哇|啊|哈哈)[,!. ]+)+")]
    private static partial Regex Sighs();

    [GeneratedRegex(@"(?:[ ,]+(?:lol|haha|hahaha|tbh|ngl|omg|lmao|again lol|rn|though|tho|anyway|too|ugh|wtf|btw|luckily|actually))+$")]
    private static partial Regex Ends();

    [GeneratedRegex(@"^[\p{L}\p{N}' -]+$")]
    private static partial Regex Plain();

    [GeneratedRegex(@"(?: (?:in it|on it|there|here|now|right|anymore|any more|today|yesterday|tonight|again|rn|tho|tbh|ngl|lol|already|right now|together|too|once|for once|for now|alone|omg|of course|i guess|i think))+$")]
    private static partial Regex Aside();

    /// <summary>Two or three words that do nothing: "job interview".</summary>
    [GeneratedRegex(@"^(?:(?:just|like|only|and|a|an|literally|omg|ok|with) )*((?!.*\b(?:i|im|i'm|he|hes|he's|she|shes|she's|it|its|it's|we|were|they|theyre|you|u|ur|your|is|was|are|do|did|dont|didnt|cant|wont|not|no|nope|yes|yeah|yep|yup|ok|okay|maybe|then|so|very|really|again|me|too|same|thats|that's|that|this|these|those|what|who|why|how|well|oh|ah|wow|omg|lol|lmao|haha|hahaha|hi|hey|hello|bye|thanks|thx|ty|thank|please|pls|sure|true|fine|good|great|nice|cool|bad|sorry|right|exactly|anyway|whatever|nothing|nvm|gonna|gotta|got|get|have|had|has|went|go|came|said|says|told|help|wait|stop|done|night|morning|idk|still|never|always|already|finally|now|today|tomorrow|here|there|worth|wish|good|best|all|more|less|kidding|jk|or|but|if|because|cause|and|bro|dude|man|girl|wtf|ugh|aww?|hm+|kinda|sort|almost|barely|obviously|probably|honestly|actually|rude|weird|crazy|whole|first|second|third|next|last)\b)(?!\p{L}+(?:ing|ed)\b)[\p{L}\p{N}'-]+(?: [\p{L}\p{N}'-]+){0,2})$")]
    private static partial Regex Piece();

    [GeneratedRegex("^(?:i'm|im|i am) ")]
    private static partial Regex Is();

    [GeneratedRegex("^(?:next to|in front of|in|on|at|with|without|from|under|behind|between|inside) ")]
    private static partial Regex Place();

    /// <summary>A thing, a place or a time, with the little word before it.</summary>
    [GeneratedRegex(@"(?<= )(?:(?:next to|in front of|in|on|at|for|with|without|to|from|like|until|till|by|through|over|under|behind|into|against|after|before|during|about|around) )?(?:(?:an?|the|my|his|her(?! nothing)|our|their|no|no more|every|all the|two|three|four|five|six|seven|eight|nine|ten|twenty|hundred|\d+) (?:(?!(?:a|an|the|my|his|her|our|i|i'm|im|he|she|it|we|they|you|and|or|but|is|was|are|were|that|who|to|of|in|on|at|so|because|when|if|than|as|with|for|from|like|one|ones|most|same|other|way|bit|lot|while|thing|time|day|me|him|them|us)\b)[\p{L}\p{N}'-]+ ?){1,3}(?:(?<= )of (?:(?:an?|the|my|his|her|our|their) )?[\p{L}\p{N}'-]+(?: [\p{L}\p{N}'-]+)?)?|(?:monday|tuesday|wednesday|thursday|friday|saturday|sunday|january|february|march|april|may|june|july|august|september|october|november|december|midnight|christmas))$")]
    private static partial Regex Last();

    [GeneratedRegex(@"^(?:just )?(?:got|went|found|lost|saw|made|bought|finished|started|met|forgot|ate|spent|broke|dropped|quit)\b")]
    private static partial Regex Unsaid();

    /// <summary>"You" would turn into "I" or "me": nobody can tell without more grammar.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:you|your|u|ur|you're|yours|i think|i guess|i feel|and i|but i)\b)(?:i|i'm|im|i've|ive|my|we|we're|we've|our|the|a|an|someone|somebody|there's|there is|there are|there was|he|she|they|his|her|their|nobody|everyone|everybody|\p{L}+ and i)\b")]
    private static partial Regex Subject();

    [GeneratedRegex(@"^(?!(?:就|也|还|還|但|可是|因为|因為|不过|不過|反正|其实|其實|然后|然後|所以|他|她|它)|.*(?:吧|呢|啊|呀|哈|嘛|吗|嗎)$)[^你您,，?？.。a-z]+$")]
    private static partial Regex Chinese();

    [GeneratedRegex("^(?!.*(?:[我你您他她它吗呢吧啊呀嘛啦了的不没好是说很都也想要会]|哈哈|谢谢|晚安|拜拜|再见|加油|可以|真的|确实|同意|对对|嗯))(?=.*[一两二三四五六七八九十百千万半0-9点楼岁月年]|.*(?:一个人))[\u4e00-\u9fff0-9]{2,5}$")]
    private static partial Regex Thing();

    [GeneratedRegex(@"[，,。！!…~～\s]+")]
    private static partial Regex Breaks();

    /// <summary>Whose "I" is somebody else's.</summary>
    [GeneratedRegex("(?<=[说写问回叫喊]) .*$")]
    private static partial Regex Quoted();

    [GeneratedRegex("^(?:然后|后来|结果|而且|就是|其实|但是?|可是|不过|最后|所以|因为|刚刚|刚才|今天|昨天|昨晚|才发现|没想到|居然|竟然|原来|欸|诶|哈|唉|啊|还|就(?!算))+")]
    private static partial Regex LeadsOn();

    /// <summary>No question, no opinion, nothing about who hears it, and no half sentence.</summary>
    [GeneratedRegex("^(?!.*(?:[你您咱吗呢吧啊呀嘛啦欸哦喔a-zA-Z?？]|什么|怎么|为什么|觉得|好像|可能|应该|大概|希望|喜欢|不想|想要|好想|算了|不知道|没事|哈哈|谢谢|对不起|抱歉|晚安|拜拜|再见|自己|这样|那样|一样))(?!(?:真|好|太|超|很|也|都|再|又|先|说|叫|等|去|来|把|给|在|到|从|跟|和|那|这|是|不|没|要|会|介绍))(?!.*(?:说|问|讲|写着?|是|有|给|把|叫|跟|和|就|还|以为)$)[\u4e00-\u9fff0-9]+$")]
    private static partial Regex Tells();

    [GeneratedRegex("[0-9两三四五六七八九十百千万半]")]
    private static partial Regex Number();
}
