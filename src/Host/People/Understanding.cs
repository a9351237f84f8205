using System.Collections.Generic;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What somebody means.</summary>
static partial class Understanding
{
    /// <param name="before">What they said just before; null when they only begin.</param>
    public static List<Meant> Of(Sense sense, string line, string before = null) => LeftOut().IsMatch(line) ? [new("let down", 1, false)] : sense.Topics(Drumroll().Replace(line, ""), before);

    /// <summary>"Everybody got a raise except me" is no good news, though all its words are.</summary>
    [GeneratedRegex(@"\b(?:every(?:one|body)|they all|all (?:of )?(?:my|the|them)|the others)\b.*\b(?:except(?: for)?|but|besides|just not|only not) me\b|[大都].*(?:除了我|就我[没沒不]|只有我[没沒不])", RegexOptions.IgnoreCase)]
    private static partial Regex LeftOut();

    /// <summary>What follows it is what they tell.</summary>
    [GeneratedRegex(@"^\W*(?:guess what|you know what|you won['’]?t believe (?:it|this)|fun fact|big news|good news|bad news|告诉你个?(?:一件事|好消息|事)|你猜怎么着)[\s,.!?:：，！？]+(?=\S+\s+\S+\s+\S|[\u4e00-\u9fff]{4})", RegexOptions.IgnoreCase)]
    private static partial Regex Drumroll();
}
