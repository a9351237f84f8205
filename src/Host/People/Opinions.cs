/*
 * Recognises questions that ask for a choice or an opinion and answers with a topic name and the
 * thing it is about. Of tries the patterns in a fixed order: Torn, then Either, Choice and Rather,
 * and at last Likes. The answer is computed from the person's id and the words, with nothing
 * stored, so asking again gives the same result.
 */
using System;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>What somebody thinks of a thing: always the same, and what they live for they love.</summary>
static partial class Opinions
{
    const int LongestThing = 3;

    /// <summary>A topic of answers.txt and what its * stands for; null when nobody asked for an opinion.</summary>
    public static (string Topic, string About)? Of(Profile who, string question)
    {
        // The patterns are written in lower case, so this has to happen before any of them is
        // tried.
        question = Besides().Replace(question.Trim().ToLowerInvariant(), "");
        // The pattern has two forms with their own groups: "can't decide between tea and coffee"
        // fills 1 and 2, a bare "tea or coffee" fills 3 and 4.
        if (Torn().Match(question) is { Success: true } torn) return ("picks for them", torn.Groups[1].Success ? Picked(who, torn.Groups[1].Value, torn.Groups[2].Value) : Picked(who, torn.Groups[3].Value, torn.Groups[4].Value));
        var either = Either().Match(question);
        if (!either.Success) either = Choice().Match(question);
        if (!either.Success) either = Rather().Match(question);
        // A choice between kinds of people isn't answered as one, but goes on to the test for
        // likes below.
        if (either.Success && !OfPeople().IsMatch(question))
        {
            // In Either and Choice the English form fills groups 1 and 2 and the Chinese form 3
            // and 4. Rather has only the first two, so 3 is not reached for it.
            var first = either.Groups[1].Success ? 1 : 3;
            var (one, other) = (either.Groups[first].Value.Trim(), either.Groups[first + 1].Value.Trim());
            return ("picks", Picked(who, one, other));
        }
        if (Likes().Match(question) is not { Success: true } likes) return null;
        // Each phrasing in the pattern has its own group, and only the one that matched is filled.
        var thing = likes.Groups.Values.Skip(1).First(group => group.Success).Value.Trim();
        if (thing == "" || thing.Split(' ').Length > LongestThing || Vague().IsMatch(thing)) return null;
        // Comes before the computed answer, so it overrides it. Without its s, "cats" is also
        // found in a brief that says "cat".
        if (who.Brief.Contains(thing.TrimEnd('s'), StringComparison.OrdinalIgnoreCase)) return ("loves", thing);
        // Of the six remainders one is for dislikes, one for so-so and one for loves; the rest
        // mean likes.
        return ((Hand.Number(who.Id + thing) % 6) switch { 0 => "dislikes", 1 => "so-so about", 2 => "loves", _ => "likes" }, thing);
    }

    /// <summary>
    /// Longer returns the later one in ordinal order, whatever the length, so both orders give the
    /// same number. If that is odd for "cats" and "dogs", cats first is true == true and gives one;
    /// dogs first is false == true and gives other: cats both times.
    /// </summary>
    static string Picked(Profile who, string one, string other) => (string.CompareOrdinal(one, other) < 0) == (Hand.Number(who.Id + Longer(one, other)) % 2 > 0) ? one : other;

    /// <summary>Whichever way round somebody asks.</summary>
    static string Longer(string one, string other) => string.CompareOrdinal(one, other) > 0 ? one : other;

    [GeneratedRegex(@"^(?:.*[,:?] *|which do you (?:prefer|like more)[^a-z]*|(?:do you )?prefer |would you rather (?:be |have )?|are you (?:a|an) )?((?:\p{L}+ )?\p{L}+) or (?:an? )?((?:\p{L}+ )?\p{L}+)(?: person)?\?+$|^(?=\p{L}{1,3}(?:还是|還是)|.*[?？])(?![第那最结結今明昨上下每都晚这這又])(?:你(?:更)?(?:喜欢|喜歡|爱|愛))?(\p{L}{1,4}?)(?:还是|還是)(?![不没沒很有要会會想觉覺算怕被把那老得]|[^?？]*了[。！!]*$)(\p{L}{1,4}?)(?:呢)?[?？]*$")]
    private static partial Regex Either();

    /// <summary>Somebody wants to be told which.</summary>
    [GeneratedRegex(@"\b(?:can['’]?t|cannot) (?:decide|choose|pick) between (?:the |an? )?((?:\p{L}+ )?\p{L}+?)(?: one)? (?:and|or) (?:the |an? )?((?:\p{L}+ )?\p{L}+?)(?: one)?[ .!?]*$|^(?:the )?(?!yes|now|sooner|more|all|do )(\p{L}+)(?: one)? or (?:the )?(?!not|no|never|later|less|nothing)(\p{L}+)(?: one)?[ .!]*$")]
    private static partial Regex Torn();

    /// <summary>Also without a mark at the end: "which one do you like better, blue or green".</summary>
    [GeneratedRegex(@"^(?:(?:which|what|who|help|pick|choose|quick)\b.*[,:?]|should i (?:wear|take|buy|get|eat|order|have|choose|pick|cook|make|drink|watch)) *(?:the |an? )?((?:\p{L}+ )?\p{L}+) or (?:the |an? )?((?:\p{L}+ )?\p{L}+)[ ?]*$|(?:穿|选|選|吃|喝|买|買|[,，:： ])(?!结果|結果|最后|最後|但|可是|不过|不過|我|他|她)(?:那个|那個)?(\p{L}{1,3}?)(?:的|好看|好吃|好喝|好)?(?:还是|還是)(?![不没沒很有要会會想觉覺算怕被把那老得]|[^?？]*了[。！!]*$)(?:穿|选|選|吃|喝|买|買)?(\p{L}{1,3}?)(?:的|好看|好吃|好喝|好)?[呢啊]?[?？]*$")]
    private static partial Regex Choice();

    /// <summary>
    /// Allows up to five words on each side, where Either and Choice stop at two.
    /// </summary>
    [GeneratedRegex(@"^would you rather (?:be |have )?((?:\p{L}+ ){0,4}\p{L}+) or (?:be |have )?((?:\p{L}+ ){0,4}\p{L}+)[ ?]*$")]
    private static partial Regex Rather();

    /// <summary>
    /// Needs two words after "or" before the one it removes: "black tea or green tea now?" loses
    /// its "now", while "tea or coffee now?" stays whole.
    /// </summary>
    [GeneratedRegex(@"(?<= or (?:\p{L}+ )+?\p{L}+) (?:there|here|rn|now|today|tonight|then|tho|though)(?=\?*$)")]
    private static partial Regex Besides();

    /// <summary>Nobody picks what they are.</summary>
    [GeneratedRegex(@"\b(?:boy|girl|man|woman|male|female|guy)\b|男|女")]
    private static partial Regex OfPeople();

    /// <summary>
    /// The groups are lazy so that a closing "too" and question marks stay outside: "do you like
    /// cats too?" gives "cats".
    /// </summary>
    [GeneratedRegex(@"^(?:and |so |hey,? )?(?:do (?:you|u)|you|d'you) (?:like|love|enjoy|drink|eat) ([\p{L}' -]+?)(?: too)?\?*$|^what do (?:you|u) think (?:of|about) ([\p{L}' -]+?)\?*$|^(?:what(?:'s| is|s) (?:your|ur) (?:opinion|take) (?:on|of|about)|thoughts on|how do (?:you|u) feel about) ([\p{L}' -]+?)\?*$|^(?:大家|你[们們]?)都?(?:喜欢|喜歡|爱|愛)(\p{L}{1,5}?)(?:吗|嗎)[?？]*$")]
    private static partial Regex Likes();

    /// <summary>
    /// Things no computed taste should answer, such as "it" in "do you like it?" or "much" in "do
    /// you drink much?".
    /// </summary>
    [GeneratedRegex(@"^(me|him|her|it|them|this|that|my|your|what|when|being|to)\b|\b(?:a lot|enough|much|often|healthy|healthily|well)\b|\b(?:relationships?|marriage|love|exes|politics|religion|god|war|death)$|^(我|他|她|它|这|這|那)")]
    private static partial Regex Vague();
}
