using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>Something worth remembering that somebody told about themselves.</summary>
/// <param name="Kind">Which words come back to it: "asks KIND" in answers.txt, once the day is there; "pet" is a name that comes up now and then.</param>
/// <param name="About">What it is: "exam", "cat", "Lisbon".</param>
/// <param name="What">For a pet its name.</param>
/// <param name="Day">When it is over, or when it is time to ask.</param>
public sealed partial record Fact(string Kind, string About, string What, DateTime Day)
{
    const int Settled = 4, Packing = 9;

    /// <summary>What two did together: "game" with "won" or "lost" for the other, "song", "gift", "joke".</summary>
    public bool IsShared => Kind is "game" or "song" or "gift" or "joke";

    /// <summary>The topic of answers.txt that comes back to it, and what its * stands for.</summary>
    internal (string Name, string About) Asked => Kind switch
    {
        "pet" => ("asks pet", What),
        "game" => ("asks game " + What, About),
        "meeting" when About != "" => ("asks meeting for", About),
        _ => ("asks " + Kind, About),
    };

    /// <summary>A game is over; another day somebody speaks of it.</summary>
    public static Fact Played(string game, bool hasWon, DateTime now) => new("game", game, hasWon ? "won" : "lost", now.Date.AddDays(1));

    /// <summary>Somebody has sung well; another day they hear that it is still in somebody's ear.</summary>
    public static Fact Sung(string song, DateTime now) => new("song", song, "", now.Date.AddDays(1));

    /// <summary>Somebody doesn't want to live. The next morning they are asked how they are.</summary>
    public static Fact Need(Place where, DateTime now) => new("need", where.ToString(), "", now.Date.AddDays(1).AddHours(-12));

    static readonly string[] weekdays = ["sunday", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"];

    /// <summary>Chinese words for what English ones say; the name in Chinese stays the answer's.</summary>
    const string Days = "today|tonight|tomorrow|(?:on |this |next )?(?:monday|tuesday|wednesday|thursday|friday|saturday|sunday)|in (?:two|three|four|five|six|\\d) days|next week";
    const string ChineseDays = "今天|今晚|明天|后天|下?(?:周|星期|礼拜)[一二三四五六日天]";

    /// <summary>Only what is said plainly: better to know nothing than something wrong.</summary>
    /// <param name="text">In short Chinese characters.</param>
    public static IEnumerable<Fact> In(string text, DateTime now)
    {
        foreach (var sentence in Sentences().Split(text).Where(part => !part.Contains('?') && !part.Contains('？') && !part.Contains('吗') && !Doubt().IsMatch(part)))
        {
            if (Pet().Match(sentence) is { Success: true } pet) yield return new("pet", pet.Groups["kind"].Value.ToLowerInvariant(), Named(pet.Groups["name"].Value), now.Date);
            if (ChinesePet().Match(sentence) is { Success: true } chinese) yield return new("pet", chinese.Groups["kind"].Value, chinese.Groups["name"].Value, now.Date);
            if (Away().Match(sentence) is { Success: true } away && (away.Groups["move"].Success || away.Groups["day"].Success))
                yield return away.Groups["move"].Success
                    ? new("move", Named(away.Groups["place"].Value), "", now.Date.AddDays(Packing))
                    : new("trip", Named(away.Groups["place"].Value), "", On(away.Groups["day"].Value, now).AddDays(Settled));
            else if (Event().Match(sentence) is { Success: true } planned && AnyDay().Match(sentence) is { Success: true } day)
                yield return new("event", planned.Groups["what"].Value.ToLowerInvariant(), "", On(day.Value, now));
            else if (ChineseEvent().Match(sentence) is { Success: true } one && ChineseDay().Match(sentence) is { Success: true } date)
                yield return new("event", one.Groups["what"].Value, "", On(date.Value, now));
            if (Job().IsMatch(sentence)) yield return new("job", "job", "", now.Date.AddDays(Settled));
            if (Ill().IsMatch(sentence)) yield return new("ill", "ill", "", now.Date.AddDays(1));
        }
    }

    /// <summary>The kind of pet after whose name somebody asks; null for anything else.</summary>
    public static string PetAsked(string text) => AsksPet().Match(text) is { Success: true } asked ? asked.Groups["kind"].Value.ToLowerInvariant() : null;

    static DateTime On(string day, DateTime now)
    {
        day = day.ToLowerInvariant();
        if (day is "today" or "tonight" or "今天" or "今晚") return now.Date;
        if (day is "tomorrow" or "明天") return now.Date.AddDays(1);
        if (day == "后天") return now.Date.AddDays(2);
        if (day == "next week") return now.Date.AddDays(8);
        if (day.StartsWith("in ")) return now.Date.AddDays(day.Split(' ')[1] switch { "two" => 2, "three" => 3, "four" => 4, "five" => 5, "six" => 6, var n => int.Parse(n) });
        var weekday = Array.FindIndex(weekdays, day.Contains);
        if (weekday < 0) weekday = "日一二三四五六".IndexOf(day[^1]) is >= 0 and var n ? n : 0;
        var ahead = (weekday - (int)now.DayOfWeek + 7) % 7;
        // "Next Friday" and the Chinese for it mean the week after.
        var isNext = day.StartsWith("next ") && ahead < 4 || day.StartsWith('下') && (weekday + 6) % 7 >= ((int)now.DayOfWeek + 6) % 7;
        return now.Date.AddDays(ahead == 0 || isNext ? ahead + 7 : ahead);
    }

    /// <summary>Names begin with a capital, however they were typed.</summary>
    static string Named(string name) => name.Length > 0 ? char.ToUpperInvariant(name[0]) + name[1..] : name;

    [GeneratedRegex(@"(?<=[.!?\n。！？])|,? and (?=my |i |we )|，", RegexOptions.IgnoreCase)]
    private static partial Regex Sentences();

    [GeneratedRegex(@"\b(?:not|no longer|never|cancel\w*|maybe|might|if|had|was|were|would|wish|\w+n't|dont|didnt|used to)\b|如果|没有|不用|取消|可能|要是", RegexOptions.IgnoreCase)]
    private static partial Regex Doubt();

    const string Pets = "cat|kitten|dog|puppy|rabbit|bunny|hamster|parrot|bird|goldfish|fish|turtle|tortoise|guinea pig|snake|horse";

    [GeneratedRegex($@"\b(?:my|our) (?:new )?(?<kind>{Pets})(?:'s name is|s name is| is called| is named|,? called|,? named) (?<name>\p{{L}}+)|\b(?:i|we)(?:'ve got| have| got|'ve) an? (?:\w+ )?(?<kind>{Pets}) (?:called|named) (?<name>\p{{L}}+)", RegexOptions.IgnoreCase)]
    private static partial Regex Pet();

    [GeneratedRegex(@"我(?:家|的|养的)?(?:的)?(?:小)?(?<kind>猫|狗|兔子|仓鼠|鸟)(?:的名字)?叫(?:做)?(?<name>\p{L}{1,4})")]
    private static partial Regex ChinesePet();

    [GeneratedRegex($@"\b(?:what(?:'s| is|s)|do you (?:remember|know)|remember) (?:the name of )?my (?<kind>{Pets})(?:'s name|s name| called| is called)?|我(?:家|的)?(?<kind>猫|狗|兔子|仓鼠|鸟)叫什么", RegexOptions.IgnoreCase)]
    private static partial Regex AsksPet();

    [GeneratedRegex($@"\b(?:i'm|im|i am|we're|we are) (?:(?<move>moving)|flying|travelling|traveling|driving|going) to (?<place>(?-i:\p{{Lu}}\p{{L}}+(?: \p{{Lu}}\p{{L}}+)?)|(?<=moving to )(?!an? |the |my |our |another )\p{{L}}+)(?:.*?\b(?<day>{Days})\b)?", RegexOptions.IgnoreCase)]
    private static partial Regex Away();

    [GeneratedRegex(@"\b(?:i have|i've got|ive got|i got|i've|we have|there's|my|our|having)\b(?:(?! is (?:so|a|really)).){0,24}?\b(?<what>driving test|exam|test|job interview|interview|presentation|speech|concert|match|wedding|operation|surgery|audition|recital|marathon|race|dentist appointment|doctor's appointment|appointment|date|party)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Event();

    [GeneratedRegex($@"\b(?:{Days})\b", RegexOptions.IgnoreCase)]
    private static partial Regex AnyDay();

    [GeneratedRegex(@"我?.{0,6}(?:要|有|得|去)?(?<what>考试|面试|比赛|演讲|手术|约会|婚礼|演出)")]
    private static partial Regex ChineseEvent();

    [GeneratedRegex(ChineseDays)]
    private static partial Regex ChineseDay();

    [GeneratedRegex(@"\bi (?:just )?(?:got|start|started|found) (?:the|a|my) (?:new )?job\b|我找到(?:新)?工作了", RegexOptions.IgnoreCase)]
    private static partial Regex Job();

    [GeneratedRegex(@"\b(?:i have|i've got|ive got|i got) (?:a |the )?(?:bad |terrible )?(?:cold|fever|flu)\b|\bi(?:'m| am|m) (?:ill|sick)\b(?! of)|我(?:感冒|发烧|生病)", RegexOptions.IgnoreCase)]
    private static partial Regex Ill();
}
