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

/// <summary>How those talk who know nothing of each other: content/talk/boats.txt, and of what friends say only what fits.</summary>
static partial class StrangeTalk
{
    public const string Answered = "answered";
    const string Back = "back", OfOthers = "them: ", Anything = "told";

    static readonly Dictionary<string, Topic> english = Read("boats"), chinese = Read("boats-chinese");

    static readonly HashSet<string> fitOthers = [.. Talk.Read("boats").Topics.Where(topic => topic.Name.StartsWith(OfOthers, StringComparison.Ordinal)).SelectMany(Names)];

    public static IEnumerable<Topic> Topics => english.Values.Concat(chinese.Values).Distinct();

    static Dictionary<string, Topic> Read(string name) => Talk.Read(name).Topics.SelectMany(topic => Names(topic).Select(one => (one, topic))).ToDictionary(pair => pair.one, pair => pair.topic);

    internal static string[] Names(Topic topic) => topic.Name.Replace(OfOthers, "", StringComparison.Ordinal).Split(", ");

    /// <summary>Null where strangers say what friends say.</summary>
    public static Topic Of(string name, bool inChinese) => (inChinese ? chinese : english).GetValueOrDefault(name);

    /// <summary>One says it to friends.</summary>
    public static bool IsFamiliar(string words) => Familiar().IsMatch(words);

    /// <summary>Without what one would only answer somebody who speaks of themselves: a sister's new flat needs no help with the boxes.</summary>
    public static IReadOnlyList<Meant> Fitting(string said, IReadOnlyList<Meant> meant) => IsOfOthers(said) ? [.. meant.Where(one => one.IsRough || fitOthers.Contains(one.Topic))] : meant;

    /// <summary>"My boss is moving" is no plan of theirs.</summary>
    public static bool IsOfOthers(string said) => SpeaksOfOthers().IsMatch(said);

    /// <summary>What somebody tells before they ask back.</summary>
    public static string WithoutAsking(string said) => AsksBack().Replace(said, "").Trim();

    /// <summary>Null for what is better left alone, such as thanks or somebody's age.</summary>
    public static Told Note(string said, IReadOnlyList<Meant> meant)
    {
        var topic = Fitting(said, meant) is [var first, ..] ? first.Topic : Anything;
        // Later nobody knows who "he" was.
        var turned = Refers().IsMatch(said) ? null : Mirror.Of(SmallTalk.Shortened(said));
        return Of(topic, false)?.Lines.Exists(line => line.Label == Back && (turned != null || !line.Text.Contains('*'))) == true ? new Told(topic, turned) : null;
    }

    /// <summary>With which one comes back to it, the best first.</summary>
    public static IEnumerable<IEnumerable<Line>> Returns(Told about, bool inChinese) =>
        new[] { about.Topic, Anything }.Select(name => (Of(name, inChinese)?.Lines ?? []).Where(line => line.Label == Back).Select(line => line with { Label = null }));

    const string Close = "thinking of you|miss(?:ed|ing)? you|you(?:'ve| have)? always|your days|as (?:always|usual)|love you|(?:my|your) (?:room|door)|come (?:over|by)|last time|next time|haven't heard|come here|cook for me|show me"
        + "|is there any left|proud of you|i knew it|here for|i'm here|i'm around|keep me posted|the long version|send a picture|take a picture|the window right now|save (?:me|you)|bring me|on the phone|coming along|coming to look|on my way"
        + "|at home, in|(?:hug|hi|ear) from me|one of mine|this phone|your messages|now that you write|type this|reading (?:that|this)|a tour when";
    const string Later = "tell me (?:how it (?:went|was)|when)|afterwards[?!]|pictures?!|need (?:a |more )?pictures?|write (?:to me|when)|see you (?:then|tomorrow)";
    const string Chinese = "正想找你|想你(?![的們们說说剛刚])|想念你|老樣子|老样子|來我|来我|去看看|給我看看|给我看看|隨時找我|随时找我|我就知道|跟我說一聲|跟我说一声|告訴我一聲|告诉我一声|下次做|帶我|带我|你的訊息|你的消息|在家呢|廁所|厕所";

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
