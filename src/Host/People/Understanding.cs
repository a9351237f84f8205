using System.Collections.Generic;
using System.Text.RegularExpressions;
using Host.People.Meaning;

namespace Host.People;

/// <summary>What somebody means.</summary>
static partial class Understanding
{
    /// <param name="before">What they said just before; null when they only begin.</param>
    public static List<Meant> Of(Sense sense, string line, string before = null) => LeftOut().IsMatch(line) ? [new("let down", 1, false)] : AllWell().IsMatch(line) && before == null ? [new("relief", 1, false)] : Guess().IsMatch(line) ? [new("guess", 1, false)] : before != null && ItSays().IsMatch(line) ? [new("word for word", 1, false, 0, true)] : FedUp().IsMatch(line) ? [new("fed up", 1, false)] : sense.Topics(Drumroll().Replace(line, ""), before);

    /// <summary>"Everybody got a raise except me" is no good news, though all its words are.</summary>
    [GeneratedRegex(@"\b(?:every(?:one|body)|they all|all (?:of )?(?:my|the|them)|the others)\b.*\b(?:except(?: for)?|but|besides|just not|only not) me\b|[大都].*(?:除了我|就我[没沒不]|只有我[没沒不])", RegexOptions.IgnoreCase)]
    private static partial Regex LeftOut();

    [GeneratedRegex(@"^(?:(?:ok|phew|omg|update|hey|so|good news|btw)[,:.! ]+)*(?:he|she|they|it|mum|mom|dad|everyone|everything)(?:['’]?s|['’]?re| is| are)(?: all| totally| completely| doing| gonna be| going to be)* (?:ok|okay|fine|alright|all right|safe|awake|stable|home again|out of surgery|back home|out of hospital)\b", RegexOptions.IgnoreCase)]
    private static partial Regex AllWell();

    [GeneratedRegex(@"^(?:(?:ok|omg|so|hey|yo|haha)[,.! ]+)*(?:guess (?:who|what(?!.*\b(?:an?|the|my|into|to)\b)|where|how|which)|(?:you|u)(?:['’]?ll| will)? (?:won['’]?t|wont|never) (?:believe|guess) (?:who|what|where|how|which)) \w.{3}", RegexOptions.IgnoreCase)]
    private static partial Regex Guess();

    [GeneratedRegex(@"^(?:(?:and|but|so),? )*(?:it|the \p{L}+) (?:just |only |literally )?(?:says?|said) [""“]", RegexOptions.IgnoreCase)]
    private static partial Regex ItSays();

    /// <summary>"I'm done with dating apps" is no news of a dating app.</summary>
    [GeneratedRegex(@"^(?:(?:ok|omg|ugh|so|honestly|officially|and|well|that's it|thats it)[,.! ]+)*(?:i['’]?m|im|i am)(?: so| really| officially| just| sooo*)* (?:done with|sick of|tired of|fed up with|over) (?!work\b|school\b|my (?:exams?|homework|thesis|essay|shift)|the (?:moon|exams?)|it\b.*\byet)", RegexOptions.IgnoreCase)]
    private static partial Regex FedUp();

    /// <summary>What follows it is what they tell.</summary>
    [GeneratedRegex(@"^\W*(?:guess what|you know what|you won['’]?t believe (?:it|this)|fun fact|big news|good news|bad news|告诉你个?(?:一件事|好消息|事)|你猜怎么着)[\s,.!?:：，！？]+(?=\S+\s+\S+\s+\S|[\u4e00-\u9fff]{4})", RegexOptions.IgnoreCase)]
    private static partial Regex Drumroll();
}
