/*
 * Sorts a short remark into a topic by its wording, with the piece of it that the topic speaks
 * about. Of tidies the text and then tries the patterns one after another; the first that fits
 * wins, so their order is part of the rules, from narrow ones to the loose Detail at the end. The
 * patterns expect what Of has made of the text: lower case, straight apostrophes and no trailing
 * filler. A new pattern has to be placed with care, as it takes remarks away from all those below
 * it.
 */
using System.Linq;
using System.Text.RegularExpressions;

namespace Host.People;

/// <summary>What somebody adds to what they have just told, known by how it is made: "at midnight", "for six years", "she said no": content/talk/going-on.txt.</summary>
static partial class Added
{
    /// <summary>
    /// Both count words: Short limits the whole remark for patterns that would otherwise catch long
    /// sentences, Fragment the piece that Detail has cut out.
    /// </summary>
    const int Short = 8, Fragment = 7;

    /// <summary>A topic and what its * stands for; null for what isn't made so.</summary>
    /// <param name="isFirst">They only begin to tell.</param>
    public static (string Topic, string About)? Of(string said, bool isFirst = false)
    {
        // Apostrophes are straightened because the patterns know only the straight one. Ends then
        // cuts filler and closing marks, so "at midnight lol!!" becomes "at midnight" and can meet
        // patterns that end in $. A question mark isn't cut, as the tests below need it.
        var text = Ends().Replace(Talk.Glossary.Spelled(said).ToLowerInvariant().Replace('’', '\'').Trim(), "");
        var isShort = text.Split(' ').Length <= Short;
        // These are read as statements only; "found it?" or a price in a question tells nothing
        // that has happened.
        if (!text.Contains('?'))
        {
            // "it cost 40 bucks" gives "how much" with "40 bucks", but "i won 40 bucks" doesn't,
            // since Gains finds "won": money that comes in isn't a price.
            if (isShort && !Gains().IsMatch(text) && HowMuch().Match(text) is { Success: true } price) return ("how much", price.Value);
            if (First().Match(text) is { Success: true } first) return ("the first one", first.Groups[1].Value);
            if (UsedTo().IsMatch(text)) return ("used to", null);
            if (Found().IsMatch(text)) return ("found it", null);
            if (Asked().IsMatch(text)) return ("asked by somebody", null);
            if (TheyWant().IsMatch(text)) return ("they want", null);
        }
        // With two digits, a first digit above 5 makes a great age: "she's 82" does, "he's 59" is
        // just "their age". The length is checked so that a child of 7 isn't taken for old.
        if (HowOld().Match(text) is { Success: true } age) return (age.Groups[1].Length > 1 && age.Groups[1].Value[0] > '5' ? "a great age" : "their age", age.Groups[1].Value);
        if (MyAge().Match(text) is { Success: true } mine) return ("their age", mine.Groups[1].Value);
        // Somebody who only begins to tell has nothing to add to yet, so only the kinds above
        // count for them.
        if (isFirst) return null;
        if (WhatIf().IsMatch(text)) return ("what if", null);
        if (TheyThink().IsMatch(text)) return ("he or she thinks", null);
        // A quotation with a space in it is a sentence, one without is a single word.
        if (Quote().IsMatch(text)) return (text.Contains(' ') ? "word for word" : "a new word", null);
        // The three kinds above may be questions; from here on a question mark rules a remark out.
        if (text.Contains('?')) return null;
        if (ItIs().IsMatch(text)) return ("decides on it", null);
        if (Leans().IsMatch(text)) return ("leans towards", null);
        // Stands before the patterns for talk: "he didn't even say hi" would otherwise end up as a
        // greeting under SaysHi.
        if (NotEven().IsMatch(text)) return ("not even", null);
        // Ahead keeps out spans that lie in the future or are counted from now, such as "i'll be
        // gone for six years".
        if (isShort && !Ahead().IsMatch(text) && HowLong().Match(text) is { Success: true } time) return ("how long", time.Groups[1].Value);
        // Has to come before Detail, which would take "at midnight" for a mere detail.
        if (WhatHour().Match(text) is { Success: true } hour) return ("what hour", hour.Groups[1].Value);
        if (isShort && OnThatDay().Match(text) is { Success: true } day) return ("on that day", day.Groups[1].Value);
        if (WhatTheyAre().Match(text) is { Success: true } one) return ("what they are", one.Groups[1].Value);
        if (Reason().IsMatch(text)) return ("the reason", null);
        if (SaysHi().IsMatch(text)) return ("says hi", null);
        if (TheySaid().IsMatch(text)) return ("they said", null);
        if (ISaid().IsMatch(text)) return ("i said", null);
        // Laughter is looked for in said, not in text, because Ends has already cut a closing
        // "lol". Who laughs about a duty isn't weighed down by it.
        if (HaveTo().IsMatch(text) && !Laughs().IsMatch(said)) return (text.Contains(" had to ") ? "had to" : "have to", null);
        if (WillCome().IsMatch(text)) return ("it will come", null);
        if (IsLike().Match(text) is { Success: true } like) return ("is like", Mirror.Turned(like.Groups[1].Value));
        if (isShort && GotIt().IsMatch(text)) return ("got it", null);
        if (isShort && Nobody().IsMatch(text)) return ("nobody at all", null);
        if (isShort && Everything().Match(text) is { Success: true } whole) return ("all of it", whole.Groups[1].Value);
        if (Never().IsMatch(text)) return ("it never happens", null);
        if (isShort && Again().IsMatch(text)) return ("once more", null);
        if (isShort && Perhaps().IsMatch(text)) return ("perhaps", null);
        if (But().IsMatch(text)) return ("there is a but", null);
        // The last resort. "in the old house by the sea" has 7 words and still passes; a longer
        // piece gives null, as does anything that no pattern knows.
        return Detail().Match(text) is { Success: true } detail && detail.Groups[1].Value.Split(' ').Length <= Fragment ? ("a detail", Mirror.Turned(detail.Groups[1].Value)) : null;
    }

    /// <summary>
    /// "i baked my first cake" gives "cake". Set phrases such as "my first name" or "my first love"
    /// are kept out, and so are remarks with "alone", "without" or "since".
    /// </summary>
    [GeneratedRegex(@"^(?:(?:so|ok|and|omg|just|it's|it was|i|we|had|made|did|got|baked|wrote|ran|bought|finished|today|today was|sold|played|gave|taught)\b,? ?)*my first (?:ever |real |own )?(?!.*\b(?:alone|without|since)\b)(?!day|week|name|time|love)(\p{L}+(?: \p{L}+)?)(?: ever| today| yesterday| tonight| last night)*$")]
    private static partial Regex First();

    [GeneratedRegex(@"^(?:(?:and|but|so),? )*(?:i|we) used to (?!it|that|this)")]
    private static partial Regex UsedTo();

    /// <summary>
    /// A word of place rules it out: "i found my keys" fits, "i found my keys under the bed"
    /// doesn't.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|omg|i|just|finally|today i),? )*found (?:my|the|our|an old|some old|it|him|her|them)\b(?!.*\b(?:in|under|on|behind|at|out)\b)")]
    private static partial Regex Found();

    [GeneratedRegex(@"^(?:(?:and|but|so|then),? )*(?:someone|somebody|a|an|some|this|one|the|my)\b(?: \p{L}+){0,3} asked (?:me|us|if|for|whether|why|what|how)\b")]
    private static partial Regex Asked();

    [GeneratedRegex(@"^(?:(?:and|but|so|now),? )*(?:he|she|they|everyone|everybody|my(?: \p{L}+){1,2}|the \p{L}+) wants? (?:me|us|to)\b")]
    private static partial Regex TheyWant();

    /// <summary>
    /// The words ruled out at the end are ways of speaking or of taking leave, such as "i have to
    /// say" or "i have to go", rather than duties.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but|so|now|then|today),? )*(?:i|we) (?:have to|must|had to|got to|need to)\b(?! (?:talk|know|hear|vent|go|run|tell you|sleep|leave|admit|say))")]
    private static partial Regex HaveTo();

    [GeneratedRegex(@"^(?:(?:and|but|so|now),? )*(?:he|she|they)(?:'s|'re|'ll| is| are| will)(?: probably)? (?:going to\b|be\b)")]
    private static partial Regex WillCome();

    /// <summary>
    /// "it tastes like old soap" gives "like old soap", three words at most after "like". Turns
    /// such as "sounds like fun" or "feels like flying" aren't comparisons and are kept out.
    /// </summary>
    [GeneratedRegex(@"^(?!i (?:feel|felt)\b).*\b(?:looks?|looked|tastes?|tasted|sounds?|sounded|smells?|smelled|felt|feels?) (like (?!a plan|fun|he|she|i|it|they|we|you|a dream|\p{L}+ing\b)\p{L}+(?: \p{L}+){0,2})$")]
    private static partial Regex IsLike();

    [GeneratedRegex(@"^(?:ok|okay|alright|right|yes|yeah)\b.*\b(?:got it|noted|understood)$|^(?:got it|noted)\b")]
    private static partial Regex GotIt();

    [GeneratedRegex(@"^(?:(?:and|but|so),? )*(?:nobody|no one)\b")]
    private static partial Regex Nobody();

    [GeneratedRegex(@"^(?:(?:and|but|so|now),? )*(everything|everyone|everybody)\b")]
    private static partial Regex Everything();

    [GeneratedRegex(@"(?:[ ,]+(?:lol|haha|hahaha|lmao|though|tho|anyway|omg|honestly))*[ .!~]*$")]
    private static partial Regex Ends();

    /// <summary>
    /// Ignores case because it is tried on the remark as it was written.
    /// </summary>
    [GeneratedRegex(@"\b(?:lo+l|lmao|(?:ha){2,}h?)\b|😂|🤣", RegexOptions.IgnoreCase)]
    private static partial Regex Laughs();

    /// <summary>
    /// Lower case is all the tidying it needs, since WhatIf looks only at how the remark begins.
    /// </summary>
    public static bool IsWhatIf(string said) => WhatIf().IsMatch(said.ToLowerInvariant());

    [GeneratedRegex("^[\"“”][^\"“”]+[\"“”]$")]
    private static partial Regex Quote();

    [GeneratedRegex(@"^(?:(?:but|and|ok|so|yeah|omg),? )*what if\b")]
    private static partial Regex WhatIf();

    [GeneratedRegex(@"^(?:(?:but|and|ok|so),? )*(?:do|did) you think (?:he|she|they|it)\b")]
    private static partial Regex TheyThink();

    [GeneratedRegex(@"^(?:(?:but|and|so),? )*(?:he|she|they|nobody|no one)\b.*(?:n't|not) even \w")]
    private static partial Regex NotEven();

    /// <summary>
    /// A constant, so that it can be built into the attribute of HowLong. Its group doesn't
    /// capture, which keeps the group numbers of that pattern as they are. Besides digits it takes
    /// words such as "sixteen" and "forty-two".
    /// </summary>
    const string Number = @"(?:\d+|a|an|one|two|three|four|five|six|seven|eight|nine|ten|twelve|\p{L}+teen|\p{L}+ty(?:-\p{L}+)?|many|so many|a few|several|a couple of)";

    /// <summary>
    /// Fits in two ways: after a word that announces a span, anywhere in the remark ("it took about
    /// two weeks"), or as the whole remark ("six years now"). Days count only in the first way.
    /// </summary>
    [GeneratedRegex($@"\b(?:for|after|been|took|takes|another|already|last)(?: (?:me|us|him|her|like|about|almost|over|nearly|only|the last))* ({Number} (?:whole |long )?(?:weeks?|months?|years?|days))\b|^(?:like |about |almost )?({Number} (?:weeks|months|years))(?: (?:at|in|with)\b.*| now| already| straight| in a row)?$")]
    private static partial Regex HowLong();

    /// <summary>
    /// A number needs its currency, before or after it: "$1,200" and "2k euros" fit, a bare "40"
    /// doesn't.
    /// </summary>
    [GeneratedRegex(@"(?:\$|€|£) ?\d[\d.,]*k?|\b\d[\d.,]*k? ?(?:bucks|dollars|euros?|pounds|quid|€|\$|£)")]
    private static partial Regex HowMuch();

    [GeneratedRegex(@"\b(?:won|found|saved|earned|made|gave me|raise|refund|back|i have|i got|i only have|ive got|i\'ve got)\b")]
    private static partial Regex Gains();

    /// <summary>
    /// The number must end the remark, apart from words such as "now" or "years old", so "he is 7
    /// minutes late" isn't an age.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but),? )?(?:he|she|they)(?:'s|'re| is| are| was| were) (?:only |just |almost |like |already |about )*(\d{1,3})(?: years old| now| today| already)*$")]
    private static partial Regex HowOld();

    [GeneratedRegex(@"^(?:but |and )?(?:i'm|im|i am) (?:only |just |almost |like )*(\d{1,2})(?: years old| now| already)*$")]
    private static partial Regex MyAge();

    [GeneratedRegex(@"\b(?:i'll|ill|gonna|going to|will|ago|next|in)\b")]
    private static partial Regex Ahead();

    [GeneratedRegex(@"\bsays? (?:hi|hello|hey)(?: to you| btw)?$")]
    private static partial Regex SaysHi();

    /// <summary>
    /// "ok pizza it is" is a decision; a question word or "that" in front of "it is" makes it
    /// something else.
    /// </summary>
    [GeneratedRegex(@"^(?:(?:ok|okay|fine|alright|well|then|cool|yeah),? )*(?!how|what|where|who|that|so|yes|yeah|here|there|when|if)(?:\p{L}+ ){1,3}it is(?: then)?$")]
    private static partial Regex ItIs();

    /// <summary>
    /// "i'm thinking blue" names a choice, while "i'm thinking of leaving" is stopped by the "of".
    /// </summary>
    [GeneratedRegex(@"^(?:(?:and|but|so),? )*(?:i'?m|im|i was) (?:thinking|leaning towards|going for|going with|gonna go with) (?!of|about|i|it|that|we|he|she)")]
    private static partial Regex Leans();

    /// <summary>
    /// A bare hour isn't enough: "at 3 am" fits, "at 3" doesn't.
    /// </summary>
    [GeneratedRegex(@"^(?:and )?(at (?:like )?(?:midnight|night|dawn|\d{1,2}(?::\d\d)? ?(?:am|pm|in the morning|at night)))$")]
    private static partial Regex WhatHour();

    /// <summary>
    /// The lookahead drops remarks with "since", "was", "last" or "every", which speak of the past
    /// or of a habit. "it's on friday" gives "on friday", with the small word kept.
    /// </summary>
    [GeneratedRegex(@"^(?:it's|it is|its|he's coming|she's coming|they're coming|i start|i leave|we start|we leave|i go|we go|starting|starts)\b(?!.*\b(?:since|been|was|last|every)\b).*?((?:on |this |next )?(?:monday|tuesday|wednesday|thursday|friday|saturday|sunday|tomorrow|week|month|weekend))$")]
    private static partial Regex OnThatDay();

    [GeneratedRegex(@"^(?:he|she|they)(?:'s| is| was|'re| are) (an? (?!bit|lot|little|total|such|good|bad|great|real)\p{L}+(?: \p{L}+)?)$")]
    private static partial Regex WhatTheyAre();

    [GeneratedRegex(@"^(?:it's |that's |its |thats |well |just )*(?:because|cause)\b")]
    private static partial Regex Reason();

    [GeneratedRegex(@"^(?:(?:and|but|so|then),? )*(?:he|she|they)(?: (?:just|even|then|always|also))? (?:said|told me|answered|replied|asked me|was like|were like|is like|says|say|keeps saying|wrote (?:back|me|to me)|texted)\b")]
    private static partial Regex TheySaid();

    [GeneratedRegex(@"^(?:(?:and|but|so|then),? )*i (?:(?:already|just|finally|even) )?(?:asked|told|texted|messaged|called|answered|replied|said|wrote (?:to|him|her|them|back))\b")]
    private static partial Regex ISaid();

    [GeneratedRegex(@"^(?:(?:and|but|because),? )*(?:he|she|they|it|we)(?:'s|'ve| has| have)? never\b")]
    private static partial Regex Never();

    /// <summary>
    /// "he lost again" fits. Words such as "start", "never" or "finally" turn "again" into a new
    /// beginning or an end and rule it out, but "third time" and a closing "every time" count
    /// regardless.
    /// </summary>
    [GeneratedRegex(@"^(?!.*\b(?:start|starting|try|trying|never|would|want|like|love|will|can|finally|going|friends|talking|see|works?|fits?|back)\b).*\bagain$|\b(?:second|third|fourth|fifth|hundredth) time\b|every (?:single )?time$")]
    private static partial Regex Again();

    /// <summary>
    /// Plans and delays such as "maybe i should" or "maybe later" aren't answers of doubt and are
    /// left to others.
    /// </summary>
    [GeneratedRegex(@"^(?:or )?(?:maybe|perhaps|probably|i guess|could be|might be)\b(?! (?:i should|next|later|i'll|we should))")]
    private static partial Regex Perhaps();

    /// <summary>
    /// Not each "but" counts, only one followed by an obstacle from this list, such as "but i
    /// can't".
    /// </summary>
    [GeneratedRegex(@"^but (?:i have to|i had to|i can't|i don't|we can't|it's far|it costs)\b")]
    private static partial Regex But();

    /// <summary>A piece of a sentence, without anybody who does something.</summary>
    [GeneratedRegex(@"^(?!.*\b(?:i|i'm|he|she|we|they|you|it|it's|is|was|are|were|have|has|had|did|do|does|can|will|would|got|get|want|need|please)\b)(?:(?:and|like|well|but|plus),? )*((?!of course|in fact|at least|for sure|on it|.*\b(?:what|who|which|where)$)(?:at|on|in|of|with|without|from|by|under|behind|next to|during|before|after|to|just|only|even|over|inside|outside|all|the whole|right)\b [^?]+)$")]
    private static partial Regex Detail();
}
