using System.Text.RegularExpressions;

namespace Host.People.Meaning;

/// <summary>How a sentence is made, which tells what somebody wants also where no topic is near: a wish, a doubt, an invitation.</summary>
static partial class Form
{
    /// <summary>The topic of answers.txt that always fits; null for none.</summary>
    /// <param name="text">In English.</param>
    /// <param name="original">As it was written.</param>
    public static string Of(string text, string original) =>
        Sleeps().IsMatch(original) ? "off to bed"
        : Leaves().IsMatch(original) ? "leaving"
        : BackSoon().IsMatch(original) ? "wait"
        : Apologises().IsMatch(original) ? "sorry"
        : Normal().IsMatch(text) ? "is it normal"
        : Invites().IsMatch(text) || InvitesInChinese().IsMatch(original) ? "come along"
        : Thanks().IsMatch(original) ? "thanks"
        : Guess().IsMatch(text) || GuessInChinese().IsMatch(original) ? "guess"
        : Recommends().IsMatch(text) ? "recommends"
        : OnTheirMind().IsMatch(text) ? "on my mind"
        : Doubts().IsMatch(text) || DoubtsInChinese().IsMatch(original) ? "unsure"
        : Unwilling().IsMatch(text) || UnwillingInChinese().IsMatch(original) ? "unwilling"
        : Perhaps().IsMatch(text) ? "plan"
        : WantsOfThem().IsMatch(text) ? "any time"
        : Wishes().IsMatch(text) ? "wish"
        : Forbids().IsMatch(text) ? "i won't"
        : Requests().IsMatch(text) ? "request"
        : Unknown().IsMatch(text) ? "told"
        : null;

    const string Start = @"^(?:(?:haha|lol|ok|well|oh|wow|but|and|hey|omg|btw|ugh|so|honestly|maybe|sometimes|now|today|actually)[,!. ]+)*";

    [GeneratedRegex(@$"{Start}(?:do you )?(?:want to(?! (?:hear|know|see)\b)|shall we|should we|let'?s|fancy|how about|would you like to|(?:are )?you up for|feel like|join me|come with)\b.*\b(?:go(?:ing)?|come|watch|play|grab|get|eat|hang|meet|do|try|walk|cook|listen|order|visit|study|join|swim|dance|something|dinner|lunch|coffee|drinks?|movie|film|cinema|game|trip|together)\b|\b(?:(?:you|u) should (?:totally |really |both )?(?:come|join)|(?:you['’]?re|ur|you are|u r) (?:totally |also |all |of course )?invited)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Invites();

    [GeneratedRegex("一起.*[吗嗎吧?？]|要不要.*一起|(?:我们|我們|咱们|咱們).*(?:去|来|來|玩|吃).*吧|[来來]不[来來]|去不去|约吗|約嗎")]
    private static partial Regex InvitesInChinese();

    /// <summary>Whatever was before it.</summary>
    [GeneratedRegex(@"\b(?:by+e+|ttyl|cya|see (?:you|ya)|gtg|gotta (?:go|run)|talk (?:later|soon|tomorrow|tmrw))[ .!]*$|^(?:(?:ok|okay|anyway|alright|right|well|oh|ah|oops|hey|sorry|so|lol|haha|but|shit|crap)[,.! ]+)*(?:i(?:'ve|ve)? )?(?:gtg|(?:gotta|got to|have to|need to|must|better|should) (?:go|run|dash|leave|head out))(?: now)?(?:[,.!-]| (?:(?:my|the|mum|mom|dad|dinner|lunch|food|boss|class|bus|train|someone|somebody|work) ?\p{L}*(?: is| are|'s|s)?\b))", RegexOptions.IgnoreCase)]
    private static partial Regex Leaves();

    [GeneratedRegex(@"\bbrb[ .!]*$", RegexOptions.IgnoreCase)]
    private static partial Regex BackSoon();

    /// <summary>For what one does to a friend; nobody forgives "sorry for your loss".</summary>
    [GeneratedRegex(@"^(?:(?:hey+|hi+|heya|oh|omg|ok|so|yo|ah|aw|ugh|i'?m|really)[,.! ]+)*(?:so )?sorry (?:for (?:not|the late|being|going|my|disappearing|ghosting|the silence)|i (?:did|was|forgot|missed|have|never|could))", RegexOptions.IgnoreCase)]
    private static partial Regex Apologises();

    [GeneratedRegex(@"\b(?:gn|good ?night|night night|nighty)[ .!]*$|^(?:(?:ok|okay|well|alright|love you|thanks|thx|anyway|right|bye)[,.! ]+)+night[ .!]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Sleeps();

    [GeneratedRegex(@"^(?:thank|thx|ty)|(?<!\b(?:no|say|said|a) )\b(?:thanks?(?: you| u| so much| a lot)?|thx|tysm|tyy?)[ .!]*$|^(?:谢谢|謝謝|感谢|感謝)", RegexOptions.IgnoreCase)]
    private static partial Regex Thanks();

    [GeneratedRegex($"{Start}guess (?:who|what|where|how|which)\\b", RegexOptions.IgnoreCase)]
    private static partial Regex Guess();

    [GeneratedRegex("^(?:你猜|猜猜|猜一下)")]
    private static partial Regex GuessInChinese();

    [GeneratedRegex($"{Start}you(?:(?:['’]d| would| will|['’]ll) (?:really |so |totally )?(?:love|like|enjoy)|(?: should|['’]ve got to| have to| need to| must| gotta) (?:really )?(?:see|try|hear|read|watch|visit|taste|meet))\\b", RegexOptions.IgnoreCase)]
    private static partial Regex Recommends();

    [GeneratedRegex(@"\b(?:can't|cannot|cant) stop thinking|keep thinking|on my mind|can't get .* out of my head", RegexOptions.IgnoreCase)]
    private static partial Regex OnTheirMind();

    [GeneratedRegex(@$"{Start}(?:i (?:really |still )?(?:don't|dont) know (?:if|whether|which|what to)|i'?m not sure (?:if|whether|about)|not sure (?:if|whether)|(?:i )?(?:can't|cant) decide|i wonder (?:if|whether)|(?:maybe )?i should (?:probably|maybe))\b", RegexOptions.IgnoreCase)]
    private static partial Regex Doubts();

    [GeneratedRegex("不知道(?:要不要|该不该|該不該|是不是|能不能|选|選)|纠结|糾結|犹豫|猶豫")]
    private static partial Regex DoubtsInChinese();

    [GeneratedRegex(@$"{Start}(?:i )?(?:really )?(?:don't|dont) (?:want|feel like)\b|{Start}(?:i )?(?:can't|cant) be bothered", RegexOptions.IgnoreCase)]
    private static partial Regex Unwilling();

    [GeneratedRegex("(?<!是|会|會)不想(?!你|他|她|我)")]
    private static partial Regex UnwillingInChinese();

    [GeneratedRegex(@$"{Start}(?:i (?:really |kind of |so |just )?want to|i'?d (?:really )?love to|i'?m (?:thinking (?:of|about)|dreaming of|considering)|i'?ve always wanted to|really want|someday i|one day i)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Wishes();

    /// <summary>Something that the friend has or does.</summary>
    [GeneratedRegex(@$"{Start}(?:i'?d (?:really )?(?:love|like) to|i (?:really )?want to|i wish i could|can i) (?:see|try|hear|taste|meet|visit|read|watch) (?:you|u|ur|your|yours)\b", RegexOptions.IgnoreCase)]
    private static partial Regex WantsOfThem();

    /// <summary>With a day, it is more than a dream.</summary>
    [GeneratedRegex(@$"{Start}(?:i might|i'?m thinking (?:of|about)|maybe i['’]?ll)\b.*\b(?:today|tonight|tomorrow|later|this|next|on \w+day)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Perhaps();

    /// <summary>"Don't be late" wants a promise.</summary>
    [GeneratedRegex(@$"{Start}(?:please |pls |just )?(?:don'?t|do not|never) (?:you dare|ever |you )?(?:tell|judge|laugh|send|forget|worry|call|say|show|spoil|be|hate|get|make|eat|ask|look|touch|start|wait|stop|text|write|leave|let|go|do|try|show|buy|bring|lose|give|fall|move|come)\b(?!.*\b(?:i|my)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex Forbids();

    [GeneratedRegex(@$"{Start}(?:can you |could you |will you )?(?:please |pls |just )?(?:(?:send|show|give|teach|draw|write|sing|read|find|explain|describe|buy|bring|lend|make) (?:me|it|us)|(?:bring|buy|save|remind|pick up|don'?t forget|call|text) (?!him|her|them|back|it quits)|name (?:one|a|your|three)|pick (?:one|a)|say (?:something|it|my)|tell me|turn (?:on|off|up|down)|listen to|check out|pray\b)\b|\b(?:pls|plz|please)[ .!]*$", RegexOptions.IgnoreCase)]
    private static partial Regex Requests();

    [GeneratedRegex(@$"{Start}you (?:probably |maybe |might |may |surely )?(?:do not|don'?t|won'?t|wouldn'?t|haven'?t) (?:even )?(?:know|heard|hear|remember|seen)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Unknown();

    [GeneratedRegex(@$"{Start}(?:is it|am i|do you think it'?s|do you think i'?m) (?:just )?(?:ab)?(?:normal|weird|bad|strange|ok|okay|wrong|dumb|stupid|crazy|silly|embarrassing|childish|pathetic)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Normal();
}
