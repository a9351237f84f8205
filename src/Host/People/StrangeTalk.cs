using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>Something that somebody told, worth coming back to.</summary>
/// <param name="Topic">What it was about.</param>
/// <param name="Turned">In their words, from the other side; null when they can't be turned.</param>
sealed record Told(string Topic, string Turned);

/// <summary>How those talk who know nothing of each other, or play together: content/talk/boats.txt, and of what friends say only what fits.</summary>
static partial class StrangeTalk
{
    public const string Answered = "answered";
    const int Alone = 2, Around = 5;
    const string AnyNumber = "0";
    const string Back = "back", OfOthers = "them: ", Fits = "fits: ", Said = "said: ", AtPlay = "play ", Urgent = "urgent ", Anything = Fits + "noted";

    static readonly Dictionary<string, Topic> english = Read("boats"), chinese = Read("boats-chinese");

    static readonly (string Where, string[] Phrases, Topic Topic)[] englishSaid = [.. Heard(english)], chineseSaid = [.. Heard(chinese)];

    static readonly HashSet<string> fitOthers = [.. Talk.Read("boats").Topics.Where(topic => topic.Name.StartsWith(OfOthers, StringComparison.Ordinal)).SelectMany(Names)];

    public static IEnumerable<Topic> Topics => english.Values.Concat(chinese.Values).Distinct();

    static Dictionary<string, Topic> Read(string name) => Talk.Read(name).Topics.SelectMany(topic => Names(topic).Select(one => (one, topic))).GroupBy(pair => pair.one, pair => pair.topic).ToDictionary(topics => topics.Key, topics => Together([.. topics]));

    static Topic Together(List<Topic> topics)
    {
        if (topics.Count == 1) return topics[0];
        var all = new Topic(topics[0].Mood) { Name = topics[0].Name };
        all.Lines.AddRange(topics.SelectMany(topic => topic.Lines));
        return all;
    }

    internal static string[] Names(Topic topic) => topic.Name.Contains(Said, StringComparison.Ordinal) ? [topic.Name]
        : topic.Name.IndexOf(Fits, StringComparison.Ordinal) + Fits.Length is var start && start >= Fits.Length ? [.. topic.Name[start..].Split(", ").Select(name => topic.Name[..start] + name)]
        : topic.Name.Replace(OfOthers, "", StringComparison.Ordinal).Split(", ");

    static IEnumerable<(string, string[], Topic)> Heard(Dictionary<string, Topic> all) =>
        from topic in all.Values.Distinct()
        let start = topic.Name.IndexOf(Said, StringComparison.Ordinal)
        where start >= 0
        select (topic.Name[..start], topic.Name[(start + Said.Length)..].Split(", ").Select(Spelled).ToArray(), topic);

    /// <summary>As messages are read.</summary>
    static string Spelled(string phrase) => !char.IsAscii(phrase[^1]) ? phrase : (phrase[0] == '=' ? "=" : "") + string.Join(' ', Message.Words(Talk.Glossary.Spelled(phrase)));

    /// <summary>Before what is said at all games comes what belongs to one.</summary>
    static string[] Before(Place place) => place == Place.Boat ? [""] : [place.ToString().ToLowerInvariant() + " ", AtPlay];

    /// <summary>Null where strangers say what friends say.</summary>
    public static Topic Of(string name, bool inChinese) => (inChinese ? chinese : english).GetValueOrDefault(name);

    /// <summary>What else they may say where a topic of replies.txt fits.</summary>
    public static IEnumerable<Line> ToFit(string name, Place place, bool inChinese) => Before(place).SelectMany(where => Of(where + Fits + name, inChinese)?.Lines ?? []);

    /// <summary>To certain words, which mean something else there than among friends.</summary>
    public static IEnumerable<Line> ToSaid(string said, Message message, Place place, bool inChinese)
    {
        var (all, spoken) = (inChinese ? chineseSaid : englishSaid, Spoken(said, message, inChinese));
        return Before(place).SelectMany(where => all.Where(one => one.Where == where && one.Phrases.Any(IsIn)).SelectMany(one => one.Topic.Lines));

        // In a long message something else matters more, and a single word is only meant when it stands alone.
        bool IsIn(string phrase) => phrase[0] == '=' ? spoken == phrase[1..]
            : inChinese ? spoken.Length <= phrase.Length + 2 * Around && spoken.Contains(phrase, StringComparison.Ordinal)
            : phrase.Contains(' ') ? message.Length <= phrase.Count(' ') + Around && $" {spoken} ".Contains($" {phrase} ", StringComparison.Ordinal)
            : message.Length <= Alone && $"{spoken} ".StartsWith(phrase + " ", StringComparison.Ordinal);
    }

    /// <summary>It only sounds dangerous.</summary>
    public static bool IsHarmless(string said) => IsElse().IsMatch(said);

    /// <summary>To somebody whose life may be in danger: friends and strangers say the same.</summary>
    public static IEnumerable<Line> ToDanger(string said, Message message, bool inChinese)
    {
        var spoken = Spoken(said, message, inChinese);
        return IsHarmless(said) ? [] : (inChinese ? chineseSaid : englishSaid).Where(one => one.Where == Urgent && one.Phrases.Any(phrase => spoken.Contains(phrase, StringComparison.Ordinal))).Take(1).SelectMany(one => one.Topic.Lines);
    }

    static string Spoken(string said, Message message, bool inChinese)
    {
        return (!inChinese ? string.Join(' ', message.Spoken.Select(Plain)) : said.All(char.IsAsciiDigit) ? AnyNumber : SmallTalk.Shortened(said)).Trim('!', '?', '.', '！', '？', '。', '~', '～', ' ');

        static string Plain(string word) => Message.IsDrawn(word) ? Message.Short(word) : char.IsAsciiDigit(word[0]) ? AnyNumber : word;
    }

    /// <summary>One says it to friends.</summary>
    public static bool IsFamiliar(string words) => Familiar().IsMatch(words);

    /// <summary>Without what one would only answer somebody who speaks of themselves: a sister's new flat needs no help with the boxes.</summary>
    public static IReadOnlyList<Meant> Fitting(string said, IReadOnlyList<Meant> meant) => IsOfOthers(said) ? [.. meant.Where(one => fitOthers.Contains(one.Topic))] : meant;

    /// <summary>"My boss is moving" is no plan of theirs.</summary>
    public static bool IsOfOthers(string said) => SpeaksOfOthers().IsMatch(said);

    /// <summary>What somebody tells before they ask back.</summary>
    public static string WithoutAsking(string said) => AsksBack().Replace(said, "").Trim();

    /// <summary>Null for what is better left alone, such as thanks or somebody's age.</summary>
    public static Told Note(Heard told)
    {
        // Later nobody knows who "he" was.
        var turned = Refers().IsMatch(told.Text) ? null : Mirror.Of(SmallTalk.Shortened(told.Text));
        var topic = Fitting(told.Text, told.Meant) is [var first, ..] ? first.Topic : told.Fits == null ? Anything : Fits + told.Fits.Names.Zip(told.Fits.Chances).MaxBy(one => one.Second).First;
        return Of(topic, false)?.Lines.Exists(line => line.Label == Back && (turned != null || !line.Text.Contains('*'))) == true ? new Told(topic, turned) : null;
    }

    /// <summary>With which one comes back to it, the best first.</summary>
    public static IEnumerable<IEnumerable<Line>> Returns(Told about, bool inChinese) =>
        new[] { about.Topic, Anything }.Select(name => (Of(name, inChinese)?.Lines ?? []).Where(line => line.Label == Back).Select(line => line with { Label = null }));

    const string Close = "thinking of you|miss(?:ed|ing)? you|you(?:'ve| have)? always|your days|as (?:always|usual)|love you|(?:my|your) (?:room|door)|come (?:over|by)|last time|next time|haven't heard|come here|cook for me|show me"
        + "|is there any left|proud of you|i knew it|here for|i'm here|i'm around|keep me posted|the long version|send a picture|take a picture|the window right now|save (?:me|you)|bring me|on the phone|coming along|coming to look|on my way"
        + "|at home, in|(?:hug|hi|ear) from me|one of mine|this phone|your messages|now that you write|type this|reading (?:that|this)|a tour when"
        + "|(?:hi|hello|hey) again|we've always|what (?:are|do) we|shall we|let's go|above our chat|call me|text me|we'll talk|we're fine|we talk|i'll bring|dinner's on you|where were we|kept your place|at my place|i'm coming|i'm packing|practise on me";
    const string Later = "tell me (?:how it (?:went|was)|when)|afterwards[?!]|pictures?(?:, please|!)|need (?:a |more )?pictures?|write (?:to me|when)|see you (?:then|tomorrow)";
    const string Chinese = "正想找你|想你(?![的們们說说剛刚])|想念你|老樣子|老样子|來我|来我|去看看|給我看看|给我看看|來找我|来找我|隨時找我|随时找我|我就知道|跟我說一聲|跟我说一声|告訴我一聲|告诉我一声|下次做|帶我|带我|你的訊息|你的消息|在家呢|廁所|厕所";

    /// <summary>Who can't breathe for laughing is well, and other things are over, or only on a screen.</summary>
    [GeneratedRegex(@"\b(?:like|as if|as though) (?:the|a|my|our) (?:house|room|place) (?:is|was|were) on fire\b|laugh|haha|lmao|笑|哈哈|😂|🤣|\bin (?:a|the|this|my) (?:game|movie|film|show|book|dream)\b|\b(?:on|my) (?:insta|instagram|tiktok|twitter)\b|\b(?:last (?:year|month|summer|winter)|(?:years?|months?) ago|when i was)\b|去年|以前|小时候|小時候|\b(?:almost|nearly) had a (?:\w+ )?heart attack|\bg[ai]ves? me a (?:\w+ )?heart attack|\bwould have a heart attack|\bnose\b.*\bbreathe\b|\bbreathe\b.*\bnose\b|\bpassed out (?:on (?:the|my) (?:sofa|couch|bed)|after work)|\b(?:mouth|tongue|throat|lips|skin|cheeks|feet|legs|curry|food|boss|dj|team|band|playlist|outfit) (?:is|was|are|were) on fire\b|\b(?:cute|pretty|funny|dress|jeans|stairs|floors)\b.*\bbreathe\b|\b(?:dog|cat|puppy|kitten|duck|goose|pigeon|bird)s? (?:is|was|keeps) following\b|\bfollowed me back(?! (?:to|home|from|into)\b)|\bfollowing me (?:on|back)\b|[空山雨水途海林]中[风風]|中[风風](?:以|之)?[后後]|打不[着著]火|[句话話].{0,4}噎|[机機镜鏡匙帽鞋球].{0,3}掉|\bdrowning in (?!the\b|a\b)|\b(?:plants?|basil|cactus)\b.*\bdrowning\b|\bshock\b.*\b(?:jumper|carpet|car door|door handle|trampoline)\b|\bwake up (?:for|before|early|in)\b|\b(?:fireplace|campfire|bonfire)\b|\b(?:after|since) (?:the|a|my|his|her) (?:\w+ )?(?:stroke|heart attack)\b|\b(?:gas|petrol) station\b", RegexOptions.IgnoreCase)]
    private static partial Regex IsElse();

    [GeneratedRegex($@"\b(?:{Close})\b|{Later}|{Chinese}", RegexOptions.IgnoreCase)]
    private static partial Regex Familiar();

    [GeneratedRegex(@"(?:[\s,，]+(?:(?:and|but) )?(?:(?:what|how) about (?:you|yours|yourself)|and you|hbu|wbu)|[,，]?\s*你呢|(?<=[.!。！])[^.!?。！？]+(?=[?？]))\s*[?？]*\s*$", RegexOptions.IgnoreCase)]
    private static partial Regex AsksBack();

    [GeneratedRegex("^(?:he|she|it|they|that|this|there|he's|she's|it's|they're)\\b|^[他她它牠那這这]", RegexOptions.IgnoreCase)]
    private static partial Regex Refers();

    const string People = "sister|brother|mum|mom|mother|dad|father|friend|best friend|boyfriend|girlfriend|wife|husband|son|daughter|cousin|aunt|uncle|niece|nephew|grand\\w+|neighbour|boss|landlord|flatmate|room-?mate|teacher|colleague|parents|kids|children";

    [GeneratedRegex($"^(?:(?:my|our)(?: \\w+)? (?:{People})\\b|(?:he|she|they)\\b)|^(?:我(?:的|家)?)?(?:妈|媽|爸|姐|妹|哥|弟|奶奶|爷爷|爺爺|外婆|外公|朋友|老板|老闆|房东|房東|老师|老師|闺蜜|閨蜜|同学|同學|室友|同事|邻居|鄰居|男朋友|女朋友|老公|老婆|儿子|兒子|女儿|女兒|他|她)", RegexOptions.IgnoreCase)]
    private static partial Regex SpeaksOfOthers();
}
